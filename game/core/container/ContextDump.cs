/*
 * Prints singletons, then the beans of each prototype, then the tree of masters and children, all
 * into one StringBuilder that the helpers append to. The maps are only read, and a bean stored
 * under several keys appears under each.
 */
using System.Text;

namespace Drelan.Bindwell.Core;

/// <summary>Writes the beans and prototypes of a context as text, for debugging.</summary>
internal static class ContextDump
{
    public static StringBuilder Write(MultiMap<Type, IBean> singletons, IEnumerable<Prototype> prototypes)
    {
        var text = new StringBuilder("Singltones: \n");
        WriteBeans(text, singletons, "\t", "\t \t");
        text.Append("Prototypes: \n");
        foreach (var prototype in prototypes)
        {
            text.Append('\t').Append(Describe(prototype.SceneObject)).Append(": \n");
            WriteBeans(text, prototype.Beans, "\t \t", "\t \t \t");
        }
        text.Append("Context tree: \n");
        // Only prototypes without a master start a tree, as WriteTree reaches others through
        // Children. This enumerates the sequence a second time.
        foreach (var prototype in prototypes)
            if (prototype.Master is null)
                WriteTree(text, prototype, 1);
        return text;
    }

    private static void WriteBeans(StringBuilder text, MultiMap<Type, IBean> beans, string keyIndent, string beanIndent)
    {
        foreach (var key in beans.Keys)
        {
            text.Append(keyIndent).Append(key.FullName).Append(": \n");
            // Enumerating the map itself would show only the first bean of each key.
            foreach (var bean in beans.ValuesByKey(key))
                text.Append(beanIndent).Append(Describe(bean)).Append('\n');
        }
    }

    private static void WriteTree(StringBuilder text, Prototype prototype, int depth)
    {
        // One tab per level: a root gets one, its children two.
        text.Append('\t', depth).Append(Describe(prototype.SceneObject)).Append('\n');
        foreach (var child in prototype.Children)
            WriteTree(text, child, depth + 1);
    }

    /// <summary>
    /// Anything that is neither a Component nor a SceneObject gets an empty id: "(id = ),".
    /// </summary>
    private static string Describe(object thing) => $"{thing} (id = {(thing as Component)?.SceneObject.Id ?? (thing as SceneObject)?.Id}),";
}
