namespace Drelan.Kesh.Common.BackButton;

/// <summary>A view that receives the back key while it is the most important open view of its canvas.</summary>
public interface IBackButtonListener
{
    void BackButtonClicked(bool isSceneContext);
}
