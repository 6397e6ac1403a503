namespace Drelan.Kesh.Menu.GameStartUI;

public static class Nicknames
{
    public const int MaxNameSymbols = 12;

    /// <summary>
    /// Whether a nickname may contain this letter. Braces and tildes would be read as translation keys where the name is shown.
    /// </summary>
    public static bool Accepts(char letter) => !char.IsControl(letter) && letter is not ('{' or '}' or '~');

    public static string Clean(string name)
    {
        name = string.Concat(name.Where(Accepts)).Trim();
        return name.Length <= MaxNameSymbols ? name : name[..MaxNameSymbols].TrimEnd();
    }
}
