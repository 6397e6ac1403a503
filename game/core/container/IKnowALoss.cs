namespace Drelan.Bindwell.Core;

public interface IKnowALoss : IBean
{
    /// <summary>A prototype object watched through <see cref="BindwellContext.MakeBeanKnowALoss{T}(T, IBean)"/> goes back to its pool.</summary>
    void KnowALoss(SceneObject lostObject, IBean? lostBean);
}
