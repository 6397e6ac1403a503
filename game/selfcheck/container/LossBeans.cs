using Drelan.Bindwell.Core;

namespace Drelan.Bindwell.Test.Integration;

public interface IKnowALossProcessor : IBean
{
    void KnowALoss(SceneObject lostObject, IBean? lostBean);
}

/// <summary>Forwards each loss to a processor, with which tests observe them.</summary>
public class KnowALossBean : Component, IKnowALoss
{
    [Inject] private readonly IKnowALossProcessor processor = null!;

    public void KnowALoss(SceneObject lostObject, IBean? lostBean) => processor.KnowALoss(lostObject, lostBean);
}

public sealed class KnowALossProto : KnowALossBean;
