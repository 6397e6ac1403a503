using System.Numerics;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Content.Items;
using Drelan.Kesh.Mission.Building;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Building;

/// <summary>The catalogue of all buildings, and the levels of the village.</summary>
public static class Buildings
{
    private static readonly string[] fieldBuildings =
    [
        BuildingType.BoundaryPost, BuildingType.Bonfire, BuildingType.CampingBed, BuildingType.Torch, BuildingType.MysticPillar,
            BuildingType.Tomb,
    ];

    /// <summary>Signs on the map, for buildings that players want to find from afar.</summary>
    private static readonly Dictionary<string, string> signs = new()
    {
        [BuildingType.BoundaryPost] = "wooden-sign", [BuildingType.Bonfire] = "campfire",
        [BuildingType.CampingBed] = "bed", [BuildingType.StrawBed] = "bed", [BuildingType.WoodenBed] = "bed",
    };

    private static readonly Dictionary<string, BuildingCost> costs = BuildingCosts.All.ToDictionary(cost => cost.Building);

    public static IReadOnlyList<BuildingInfo> All { get; } = [.. BuildingPieces.All.Select(InfoOf)];

    public static IReadOnlyList<BoundaryPostLevelInfo> Levels { get; } =
    [
        .. VillageLevels.All.Select(level => new BoundaryPostLevelInfo(level.Tag)
        {
            AreaRadiusIncrement = 2 * level.Radius - PieceTemplates.VillageSize,
            ResourcesLimits = [.. level.Limits.Select(limit => new ResourceLimitData(Things.Get(limit.Item), limit.Amount))],
            UpgradeCost = Recipes.Parts([.. level.Price]),
            HardCurrencyUpgradeCost = level.Gems,
            ChestsCountLimit = level.Chests,
        }),
    ];

    /// <summary>Registers the icons of all pieces under their tags.</summary>
    public static void NamePictures()
    {
        foreach (var piece in BuildingPieces.All)
            Icons.Add(piece.Tag, PictureOf(piece));
    }

    /// <summary>Draws all icons before their first use.</summary>
    public static void TakePictures() => Parallel.ForEach(BuildingPieces.All, new() { MaxDegreeOfParallelism = 2 },
        static piece => (Icons.Get(piece.Tag) as ModelSprite)?.Prepare());

    private static ModelSprite PictureOf(BuildingPiece piece)
    {
        var parts = new List<(Mesh, Vector3)> { (piece.Sketch ?? (piece.Levels.Count > 0 ? piece.Levels[0] : piece.Mesh), default) };
        if (piece.Leaf is { } leaf)
            parts.Add(leaf);
        if (piece.Flame is { } flame)
            parts.Add(flame);
        return new(parts, piece.BestSide, piece.IsSmall ? 0.67f : 1);
    }

    private static BuildingInfo InfoOf(BuildingPiece piece)
    {
        var cost = costs[piece.Tag];
        return new(piece.Tag)
        {
            PreviewObject = PieceTemplates.PreviewOf(piece.Tag),
            Icon = piece.Tag,
            Title = piece.Tag,
            Description = piece.Tag + "_INFO",
            Code = piece.Tag[(piece.Tag.LastIndexOf('/') + 1)..],
            MapIcon = signs.GetValueOrDefault(piece.Tag),
            TrackWidgetIcon = piece.Tag == BuildingType.Bonfire ? "campfire:honey" : null,
            ComfortBonus = cost.Comfort,
            ComfortAreaRadius = cost.Radius,
            StackableComfort = cost.IsStackable,
            NeededComponents = Recipes.Parts([.. cost.Parts]),
            Category = TabOf(piece),
            GrassRemoveRadius = GrassRemoveRadius(piece),
        };
    }

    private static BuildingsTab TabOf(BuildingPiece piece) =>
        fieldBuildings.Contains(piece.Tag) ? BuildingsTab.Hiking
        : HousePieces.Straw.Concat(HousePieces.Wooden).Any(house => house.Tag == piece.Tag) ? BuildingsTab.General
        : piece.Tag == BuildingType.StrawWorkbench || piece.Tag.StartsWith("Buildings/NPC/", StringComparison.Ordinal)
            ? BuildingsTab.Machines
        : BuildingsTab.Furniture;

    /// <summary>
    /// Returns the radius in metres in which a piece removes the grass. Grass would come up through a floor, but can stand
    /// around a fence.
    /// </summary>
    private static float GrassRemoveRadius(BuildingPiece piece) => piece.Kind switch
    {
        // The circle reaches the corners of the floor, and 0.3 m farther, as long blades of grass lean over the edge.
        PartType.Floor when piece.Plan.IsRealFloor => piece.Solids[0].High.X * 1.42f + 0.3f,
        // Flowers would come up through the tent.
        PartType.None when piece.Tag == BuildingType.CampingBed => 1.5f,
        PartType.None => MathF.Max(0.4f, piece.Solids[0].High.Z),
        _ => 0,
    };
}
