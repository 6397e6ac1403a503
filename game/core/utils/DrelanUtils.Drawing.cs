namespace Drelan.Kesh.Common;

public static partial class DrelanUtils
{
    public static void ResetAllTriggers(this Animator animator) => Reset(animator, ParameterKind.Trigger);

    public static void ResetAllBooleans(this Animator animator) => Reset(animator, ParameterKind.Bool);

    /// <summary>Sets every parameter to false or 0, whatever its default value is.</summary>
    public static void ResetAllParams(this Animator animator)
    {
        foreach (var kind in Enum.GetValues<ParameterKind>())
            Reset(animator, kind);
    }

    /// <summary>Creates a texture that cameras can render to. The caller has to dispose it. Its size is at least 1 by 1.</summary>
    public static RenderTexture CreateRenderTexture(int width, int height) => width < 1 || height < 1 ? new(1, 1) : new(width, height);

    /// <summary>Makes the material use the alpha of its colour.</summary>
    public static void ToFadeMode(this Material material) => material.Faded = true;

    public static void ToOpaqueMode(this Material material) => material.Faded = false;

    /// <summary>Quits the game, as closing its window does.</summary>
    public static void ApplicationQuit() => GameEngine.Current.Quit();

    private static void Reset(Animator animator, ParameterKind kind)
    {
        foreach (var parameter in animator.Graph?.Parameters ?? [])
            if (parameter.Kind == kind)
                animator.SetFloat(parameter.Name, 0);
    }
}
