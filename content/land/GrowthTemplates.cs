using Drelan.Kesh.Mission.Sources;
using Drelan.Kesh.Mission.Trash;
using Drelan.Kesh.Mission.TreesManager;

namespace Drelan.Kesh.Content.Land;

/// <summary>The templates of all that grows and lies on the land, full and empty.</summary>
public static class GrowthTemplates
{
    [TemplateFamily]
    public static IEnumerable<Template> All =>
        from growth in Growths.All.DistinctBy(growth => growth.TemplateName)
        from full in growth.IsSource ? new[] { true, false } : [true]
        select new Template($"Land/{Growth.NameOf(growth.Tag, growth.Variant, full)}", t => Build(t, growth, full));

    private static SceneObject Build(TemplateBuilder t, Growth growth, bool full)
    {
        if (growth.IsGrass)
            return t.With<GrassHandler>(handler =>
                (handler.TreeTypeId, handler.Lods) = (growth.Tag, GrassMeshes.Of(int.Parse(growth.Tag["Grass/Grass".Length..]))));
        var look = GrowthLook.Of(growth.Tag, growth.Variant);
        foreach (var mesh in full ? look.Full : look.Empty)
            t.Child("Shape", o => o.Piece(mesh));
        if (look.Trunk > 0)
            t.With<CapsuleCollider>(trunk => trunk.Radius = look.Trunk);
        if (growth.IsDecor)
            return t.Scaled(look.Scale);
        return (growth.IsForage ? t.With<TrashHandler>(Name) : t.With<RefreshableSource>(Name)).Scaled(look.Scale);

        void Name(TreeHandler handler) => (handler.TreeTypeId, handler.Variant) = (growth.Tag, (TreeVariant)(growth.Variant - 1));
    }
}
