using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.GameStart;

public interface IWorldIdManager : IBean
{
    /// <summary>The text from which the land is generated. It is the same for every world.</summary>
    string GetWorldId();
}
