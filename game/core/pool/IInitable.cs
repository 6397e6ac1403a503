namespace Drelan.Kesh.Common.Pool;

/// <summary>A component on the root of a pooled object that is told of each use.</summary>
public interface IInitable
{
    /// <summary>The object was taken and is active.</summary>
    void Init();

    /// <summary>The object went back and is inactive.</summary>
    void DeInit();
}
