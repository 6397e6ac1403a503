namespace Drelan.Kesh.Common;

/// <summary>A part of the game that isn't there yet. Screens hide whatever leads to it.</summary>
public interface IAbsent
{
    static bool Is(object? service) => service is null or IAbsent;
}
