using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Drelan.Engine;

/// <summary>Everything that shaders need to know of one view of the world, laid out as in view.glsl.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct ViewData
{
    public const int MostLamps = 8;

    public Matrix4x4 ViewProjection;
    public Matrix4x4 InverseViewProjection;
    public Matrix4x4 SunViewProjection;
    public Vector4 EyeAndTime;
    public Vector4 SunDirectionAndSpirit;
    public Vector4 SunLightAndFires;
    public Vector4 SkyLightAndStars;
    public Vector4 GroundLightAndDisc;
    public Vector4 FogColourAndClouds;
    public Vector4 FogAtSunAndMoon;
    public Vector4 FogShape;
    public Vector4 Zenith;
    public Vector4 Horizon;
    public Vector4 CloudColour;
    public Vector4 ShadowShape;
    public Vector4 Wind;
    public Vector4 ClipPlane;
    public Vector4 CameraRight;
    public Vector4 CameraUp;
    public Vector4 PictureSizeAndRange;
    public Lamps LampPlaces;
    public Lamps LampColours;

    public void Use(in LightSet light)
    {
        SunDirectionAndSpirit = new(light.SunDirection, light.Grading.Spirit);
        SunLightAndFires = new(light.Sun, light.Fires);
        SkyLightAndStars = new(light.Sky, light.Stars);
        GroundLightAndDisc = new(light.Ground, MathF.Cos(light.DiscSize / 2 * Maths.ToRadians));
        FogColourAndClouds = new(light.Fog, light.MoreClouds);
        FogAtSunAndMoon = new(light.FogAtSun, light.Moon);
        FogShape = light.FogShape;
        Zenith = new(light.Zenith, 0);
        Horizon = new(light.Horizon, light.Glow);
        CloudColour = new(light.Cloud, 0);
    }

    public void Use(in RenderView view, Vector2 pictureSize)
    {
        ViewProjection = view.ViewProjection;
        Matrix4x4.Invert(view.ViewProjection, out InverseViewProjection);
        EyeAndTime = new(view.Eye, EyeAndTime.W);
        // How thick the fog is at the eye, see fogTowards in lighting.glsl.
        Zenith.W = FogShape.X * MathF.Exp(-FogShape.Y * (view.Eye.Y - FogShape.Z));
        ClipPlane = view.ClipPlane;
        CameraRight = new(view.View.M11, view.View.M21, view.View.M31, 0);
        CameraUp = new(view.View.M12, view.View.M22, view.View.M32, 0);
        PictureSizeAndRange = new(pictureSize.X, pictureSize.Y, view.Near, view.Far);
    }

    [InlineArray(MostLamps)]
    public struct Lamps
    {
        private Vector4 first;
    }
}
