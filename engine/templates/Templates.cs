using System.Diagnostics.CodeAnalysis;
using System.Reflection;

namespace Drelan.Engine;

/// <summary>All templates of a game, by path and by name.</summary>
public sealed class Templates
{
    private readonly Dictionary<string, Template> byPath = [];

    /// <summary>Templates by the last part of their path. Null if several templates share the name: these are only found by path.</summary>
    private readonly Dictionary<string, Template?> byName = [];

    public IReadOnlyCollection<Template> All => byPath.Values;

    /// <summary>The template with that path or name; throws when there is none.</summary>
    public Template this[string path] => TryFind(path, out var template)
        ? template
        : throw new KeyNotFoundException($"There is no template '{path}'.");

    public bool TryFind(string path, [NotNullWhen(true)] out Template? template) =>
        byPath.TryGetValue(path, out template) || byName.TryGetValue(path, out template) && template is not null;

    public Template Add(string path, Func<TemplateBuilder, SceneObject> recipe)
    {
        var template = new Template(path, recipe);
        Add(template);
        return template;
    }

    public void Add(Template template)
    {
        if (!byPath.TryAdd(template.Path, template))
            throw new ArgumentException($"There are two templates '{template.Path}'.");
        byName[template.Name] = byName.ContainsKey(template.Name) ? null : template;
    }

    /// <summary>
    /// Registers all methods marked with <see cref="TemplateAttribute"/> and the templates of all properties marked with
    /// <see cref="TemplateFamilyAttribute"/>.
    /// </summary>
    public void AddFrom(Assembly assembly)
    {
        var recipes = AttributeScanner.Find<TemplateAttribute, Func<TemplateBuilder, SceneObject>>(assembly, mark => mark.Path);
        foreach (var (path, recipe) in recipes)
            Add(path, recipe);
        foreach (var family in AttributeScanner.FindProperties<TemplateFamilyAttribute, IEnumerable<Template>>(assembly))
            foreach (var template in family)
                Add(template);
    }
}
