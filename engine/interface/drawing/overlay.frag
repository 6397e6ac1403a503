// Lays one picture over another of the same size, pixel by pixel.

out vec4 result;

uniform sampler2D picture;

void main()
{
    result = texelFetch(picture, ivec2(gl_FragCoord.xy), 0);
}
