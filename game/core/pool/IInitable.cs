namespace Drelan.Kesh.Common.Pool;

/// <summary>A component on the root of a pooled object that is notified of each use.</summary>
public interface IInitable
{
    /// <summary>Called when the object has been taken from its pool and is active.</summary>
    void Init();

    /// <summary>Called when the object has returned to its pool and is inactive.</summary>
    void DeInit();
}
