using Drelan.Kesh.Mission.Sources;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Land;

/// <summary>The templates of stones that are broken block by block, and of the animals in the ponds.</summary>
public static class StoneTemplates
{
    /// <summary>The looks of a stone. Each shows while at most this share of the stone is left.</summary>
    private static readonly (string Name, float Share)[] looks =
        [("Stone", 1), ("StoneCracked", 0.7f), ("StoneLow", 0.4f), ("StoneRubble", 0)];

    [TemplateFamily]
    public static IEnumerable<Template> Stones => looks.Select((look, i) => new Template($"Land/{look.Name}", t => t
        .Piece(RockMeshes.Stone[i])
        .Firm()
        .With<CapsuleCollider>(body => (body.Radius, body.Height, body.Enabled) = (0.95f - i * 0.12f, 2.2f - i * 0.4f, i < 3))
        .With<NotRefreshableSource>(source =>
        {
            source.SourceName = NotRefreshableSourceName.Stone;
            source.States = [.. looks.Select(state => new NotRefreshableSource.NotRefreshableSourceState(state.Share, state.Name))];
        })));

    [Template("Land/Crayfish")]
    public static SceneObject Crayfish(TemplateBuilder t) => t.Piece(ForageMeshes.Crayfish).Scaled(1.5f);

    [Template("Land/Fish")]
    public static SceneObject Fish(TemplateBuilder t) => t.Scaled(1.6f).Child("Body", o => o.Piece(ForageMeshes.Fish).With<Swimming>());
}
