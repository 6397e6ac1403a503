namespace Drelan.Bindwell.Core;

public interface IKnowALoss : IBean
{
    /// <summary>
    /// Called when the object watched through <see cref="BindwellContext.MakeBeanKnowALoss{T}(T, IBean)"/> returns to its pool.
    /// </summary>
    void KnowALoss(SceneObject lostObject, IBean? lostBean);
}
