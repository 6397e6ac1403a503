using Drelan.Kesh.Content.Creatures;
using Drelan.Kesh.Content.Effects;
using Drelan.Kesh.Mission.Building;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Building;

/// <summary>The templates of all pieces, both as buildings and as previews while they are placed.</summary>
public static class PieceTemplates
{
    /// <summary>Size of the object of a village before it has a level, in metres.</summary>
    public const float VillageSize = 1;

    /// <summary>Boxes stand in the world by themselves and have templates of their own.</summary>
    private static readonly string[] boxes = [BuildingType.Chest, BuildingType.Tomb];

    [TemplateFamily]
    public static IEnumerable<Template> All =>
    [
        .. BuildingPieces.All.Where(piece => !boxes.Contains(piece.Tag)).Select(piece => new Template(piece.Tag, t => Standing(t, piece))),
        .. BuildingPieces.All.Select(piece => new Template(PreviewOf(piece.Tag), t => Preview(t, piece))),
    ];

    public static string PreviewOf(string building) => building + "Preview";

    /// <summary>Makes an object a piece that players can touch, aim at and take down.</summary>
    internal static T Stands<T>(this T made, BuildingPiece piece) where T : ObjectBuilder
    {
        made.Tagged(ObjectTags.Building).OnLayer(GameLayers.Building).With<AnchoredBuilding>(part => part.Plan = piece.Plan);
        // The collider of a door swings with its leaf.
        if (piece.Kind != PartType.Door)
            made.Touch(piece);
        // Things that don't belong to the frame of a house are not held by it, so they fall by themselves.
        if (piece.Kind is PartType.None or PartType.FloorFurniture or PartType.WallFurniture or PartType.BoundaryPost)
            made.With<FurnitureFall>(fall => fall.GroundLayers = GameLayers.Ground);
        return made;
    }

    private static SceneObject Standing(TemplateBuilder t, BuildingPiece piece)
    {
        t.Stands(piece);
        if (piece.Kind == PartType.BoundaryPost)
            return t.Post(piece);
        if (piece.Kind == PartType.Door)
            return t.Door(piece);
        t.Piece(piece.Mesh);
        if (piece.Leaf is { } gate)
            t.Child("Leaf", leaf => leaf.At(gate.Hinge).Swings(gate.Mesh));
        // The doorstep has no tag, so that players can build in its place.
        if (piece.Kind == PartType.Stair)
            t.Child("Doorstep", step => FramePlan.Doorstep(piece.Solids[0].High.Z).PutOn(step.OnLayer(GameLayers.Building).Built));
        foreach (var solid in piece.Eaves)
            t.Child(AnchoredBuilding.Eaves, eaves =>
            {
                solid.PutOn(eaves.Tagged(AnchoredBuilding.Eaves).OnLayer(GameLayers.Building).Built);
                eaves.Built.Get<Collider>()!.IsTrigger = true;
            });
        return t.Uses(piece).Workshop(piece.Tag);
    }

    private static SceneObject Preview(TemplateBuilder t, BuildingPiece piece)
    {
        t.OnLayer(GameLayers.Preview).With<AnchoredBuilding>(part => (part.Plan, part.IsPreview) = (piece.Plan, true));
        foreach (var solid in piece.ClearanceSolids)
            solid.PutOn(t.Built);
        foreach (var collider in t.Built.AllBelow<Collider>())
            collider.IsTrigger = true;
        t.Workshop(piece.Tag);
        return piece.Levels.Count == 0 ? t.Looks(piece) : t.Grows(piece, out _);
    }

    private static SceneObject Post(this TemplateBuilder t, BuildingPiece piece)
    {
        t.With<InitableBuilding>().Signed(piece.Tag, 3.6f).Grows(piece, out var looks);
        return t.Child("Village", village => village.Scaled(VillageSize).With<BoundaryPostTrigger>(area =>
        {
            (area.Looks, area.UpgradeLevels, area.InteractRadius) = (looks, [.. VillageLevels.All.Select(level => level.Tag)], 2.8f);
            area.Border = new ObjectBuilder(new SceneObject("Border")).With<InstanceField>(field => field.Mesh = VillageBorder.Stake)
                .With<VillageBorder>();
            area.Border.SetParent(area.SceneObject, keepWorldPose: false);
        }));
    }

    /// <summary>Adds one mesh for each level, of which only the current one is visible.</summary>
    private static ObjectBuilder Grows(this ObjectBuilder made, BuildingPiece piece, out BuildingMeshByLevel looks)
    {
        var levels = new List<SceneObject>();
        for (var i = 0; i < piece.Levels.Count; i++)
        {
            var (level, mesh) = (i, piece.Levels[i]);
            made.Child($"Level {i + 1}", child => levels.Add(level == 0 ? child.Piece(mesh) : child.Piece(mesh).Inactive()));
        }
        made.With(out looks, shown => shown.LevelsMeshes = levels);
        return made;
    }
}
