namespace Drelan.Kesh.Common.BackButton;

/// <summary>A view that wants the back key while it is the most important one.</summary>
public interface IBackButtonListener
{
    void BackButtonClicked(bool isSceneContext);
}
