namespace Drelan.Bindwell.Core;

public interface IPreReturned : IBean
{
    /// <summary>Called before the prototype object returns to its pool, while it is still active and injected.</summary>
    void PreReturned();
}
