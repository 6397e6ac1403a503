using Drelan.Kesh.Common.Kit;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>A list of values with icons.</summary>
public sealed class StatRows : Component
{
    private readonly List<PlayerStatElementView> lines = [];

    public Template Line { get; set; } = null!;

    /// <param name="Icon">Name of an icon; empty for none.</param>
    public readonly record struct Row(string Icon, string Name, string Value, Color Color);

    public void Show(IReadOnlyList<Row> rows)
    {
        while (lines.Count < rows.Count)
            lines.Add(Line.Instantiate(SceneObject).Get<PlayerStatElementView>()!);
        for (var i = 0; i < lines.Count; i++)
        {
            lines[i].SceneObject.SetActive(i < rows.Count);
            if (i < rows.Count)
                lines[i].Show(rows[i]);
        }
    }
}

/// <summary>A line in <see cref="StatRows"/>.</summary>
public sealed class PlayerStatElementView : Component
{
    public Image Icon { get; set; } = null!;

    public Label Name { get; set; } = null!;

    public Label Value { get; set; } = null!;

    public void Show(StatRows.Row row)
    {
        Icon.Enabled = row.Icon.Length > 0;
        if (Icon.Enabled)
            Icon.Sprite = Icons.Get(row.Icon);
        (Icon.Color, Name.Text) = (row.Color, row.Name);
        (Value.Text, Value.Color) = (row.Value, row.Color);
    }
}
