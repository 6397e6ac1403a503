namespace Drelan.Engine;

/// <summary>The constants of OpenGL that drawing uses, under names that say what they do here.</summary>
internal static class GlName
{
    public const uint Texture2D = 0x0DE1;
    public const uint FirstTextureUnit = 0x84C0;
    public const uint MagFilter = 0x2800;
    public const uint MinFilter = 0x2801;
    public const uint LastLevel = 0x813D;
    public const uint WrapX = 0x2802;
    public const uint WrapY = 0x2803;
    public const uint CompareMode = 0x884C;
    public const uint CompareFunction = 0x884D;
    public const int Nearest = 0x2600;
    public const int Linear = 0x2601;
    public const int LinearMipmaps = 0x2703;
    public const int ClampToEdge = 0x812F;
    public const int Repeat = 0x2901;
    public const int CompareWithReference = 0x884E;

    public const uint Rgba = 0x1908;
    public const uint Rgba8 = 0x8058;
    public const uint TwoParts = 0x8227;
    public const uint TwoBytes = 0x822B;
    public const uint UnpackAlignment = 0x0CF5;
    public const uint HalfFloatColour = 0x881A;
    public const uint DepthComponent = 0x1902;
    public const uint Depth24 = 0x81A6;

    public const uint Framebuffer = 0x8D40;
    public const uint ReadFramebuffer = 0x8CA8;
    public const uint DrawFramebuffer = 0x8CA9;
    public const uint Renderbuffer = 0x8D41;
    public const uint ColourAttachment = 0x8CE0;
    public const uint DepthAttachment = 0x8D00;
    public const uint FramebufferComplete = 0x8CD5;

    public const uint Byte = 0x1400;
    public const uint UnsignedByte = 0x1401;
    public const uint UnsignedShort = 0x1403;
    public const uint UnsignedInt = 0x1405;
    public const uint Float = 0x1406;

    public const uint VertexBuffer = 0x8892;
    public const uint IndexBuffer = 0x8893;
    public const uint UniformBuffer = 0x8A11;
    public const uint StaticDraw = 0x88E4;
    public const uint StreamDraw = 0x88E0;
    public const uint Triangles = 4;

    public const uint DepthTest = 0x0B71;
    public const uint FaceCulling = 0x0B44;
    public const uint Blending = 0x0BE2;
    public const uint ScissorTest = 0x0C11;
    public const uint PolygonOffsetFill = 0x8037;
    public const uint ClipPlane = 0x3000;
    public const uint Front = 0x0404;
    public const uint Back = 0x0405;
    public const uint LessOrEqual = 0x0203;

    public const uint Zero = 0;
    public const uint One = 1;
    public const uint SourceAlpha = 0x0302;
    public const uint OneMinusSourceAlpha = 0x0303;

    public const uint ColourBit = 0x4000;
    public const uint DepthBit = 0x0100;

    public const uint VertexShader = 0x8B31;
    public const uint FragmentShader = 0x8B30;
    public const uint CompileStatus = 0x8B81;
    public const uint LinkStatus = 0x8B82;
    public const uint RendererName = 0x1F01;
}
