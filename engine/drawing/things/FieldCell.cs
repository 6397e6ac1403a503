using System.Numerics;

namespace Drelan.Engine;

/// <summary>The instances of a field on one square of land. They are drawn or skipped together.</summary>
/// <param name="order">Index of the cell in its field.</param>
internal sealed class FieldCell(int order)
{
    private FieldInstance[] all = new FieldInstance[4];

    /// <summary>
    /// The visible instances, or null if none was ever hidden, as in most cells. The same holds for <see cref="hidden"/>.
    /// </summary>
    private FieldInstance[]? shown;

    private bool[]? hidden;
    private int count;
    private int shownCount;
    private bool changed = true;

    public int Order => order;

    /// <summary>Centre of the instances' positions. <see cref="Radius"/> does not include the size of the instances themselves.</summary>
    public Vector3 Centre { get; private set; }

    public float Radius { get; private set; }

    public float LargestScale { get; private set; }

    /// <summary>The instances that are not hidden.</summary>
    public ReadOnlySpan<FieldInstance> Shown
    {
        get
        {
            if (changed)
                Gather();
            return (shown ?? all).AsSpan(0, shownCount);
        }
    }

    public FieldInstance this[int number]
    {
        get => all[number];
        set
        {
            all[number] = value;
            changed = true;
        }
    }

    public int Add(in FieldInstance instance)
    {
        if (count == all.Length)
        {
            Array.Resize(ref all, Math.Max(4, count * 2));
            if (hidden is not null)
                Array.Resize(ref hidden, all.Length);
        }
        all[count] = instance;
        changed = true;
        return count++;
    }

    public void Trim()
    {
        Array.Resize(ref all, count);
        Settle();
    }

    public void SetVisible(int number, bool visible)
    {
        if (visible && hidden is null)
            return;
        hidden ??= new bool[all.Length];
        changed |= hidden[number] == visible;
        hidden[number] = !visible;
    }

    public void Change(Vector2 low, Vector2 high, Func<FieldInstance, FieldInstance?> change)
    {
        for (var i = 0; i < count; i++)
        {
            var place = all[i].Position;
            if (place.X < low.X || place.X > high.X || place.Z < low.Y || place.Z > high.Y)
                continue;
            if (change(all[i]) is not { } other)
                SetVisible(i, false);
            else if (other != all[i])
                this[i] = other;
        }
    }

    /// <summary>
    /// Brings the centre, the radius and the largest scale up to date: call it before reading them. Returns
    /// whether any instance is visible.
    /// </summary>
    public bool Settle() => Shown.Length > 0;

    private void Gather()
    {
        changed = false;
        if (hidden is not null && (shown is null || shown.Length < count))
            shown = new FieldInstance[all.Length];
        (shownCount, LargestScale, Radius) = (0, 0, 0);
        var (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        for (var i = 0; i < count; i++)
        {
            if (hidden is not null && hidden[i])
                continue;
            if (shown is not null)
                shown[shownCount] = all[i];
            shownCount++;
            (low, high) = (Vector3.Min(low, all[i].Position), Vector3.Max(high, all[i].Position));
            LargestScale = MathF.Max(LargestScale, all[i].Scale);
        }
        if (shownCount == 0)
            return;
        Centre = (low + high) / 2;
        Radius = Vector3.Distance(low, high) / 2;
    }
}
