using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.GameStart;

public interface IWorldIdManager : IBean
{
    /// <summary>The text from which the land is grown. The same for every world.</summary>
    string GetWorldId();
}
