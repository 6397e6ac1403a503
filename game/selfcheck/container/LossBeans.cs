using Drelan.Bindwell.Core;

namespace Drelan.Bindwell.Test.Integration;

public interface IKnowALossProcessor : IBean
{
    void KnowALoss(SceneObject lostObject, IBean? lostBean);
}

/// <summary>Passes each loss on to whoever checks them.</summary>
public class KnowALossBean : Component, IKnowALoss
{
    [Inject] private readonly IKnowALossProcessor processor = null!;

    public void KnowALoss(SceneObject lostObject, IBean? lostBean) => processor.KnowALoss(lostObject, lostBean);
}

public sealed class KnowALossProto : KnowALossBean;
