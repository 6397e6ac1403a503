namespace Drelan.Bindwell.Core;

public interface IPreReturned : IBean
{
    /// <summary>Before the prototype object goes back to its pool: it is still active and injected.</summary>
    void PreReturned();
}
