using System.Numerics;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.CommonGameUI;

public interface IItemTipView : IView
{
    void SetData(string title, int neededAmount, int currAmount, string desc, Vector2 position);
}
