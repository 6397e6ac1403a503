namespace Drelan.Kesh.Common;

public static partial class DrelanUtils
{
    public static void ResetAllTriggers(this Animator animator) => Reset(animator, ParameterKind.Trigger);

    public static void ResetAllBooleans(this Animator animator) => Reset(animator, ParameterKind.Bool);

    /// <summary>Every parameter becomes false or 0, whatever its default.</summary>
    public static void ResetAllParams(this Animator animator)
    {
        foreach (var kind in Enum.GetValues<ParameterKind>())
            Reset(animator, kind);
    }

    /// <summary>A picture for cameras to draw into, which the caller disposes. It is at least 1 by 1.</summary>
    public static RenderTexture CreateRenderTexture(int width, int height) => width < 1 || height < 1 ? new(1, 1) : new(width, height);

    /// <summary>Lets the alpha of the material's colour count.</summary>
    public static void ToFadeMode(this Material material) => material.Faded = true;

    public static void ToOpaqueMode(this Material material) => material.Faded = false;

    /// <summary>Leaves the game as closing its window does.</summary>
    public static void ApplicationQuit() => GameEngine.Current.Quit();

    private static void Reset(Animator animator, ParameterKind kind)
    {
        foreach (var parameter in animator.Graph?.Parameters ?? [])
            if (parameter.Kind == kind)
                animator.SetFloat(parameter.Name, 0);
    }
}
