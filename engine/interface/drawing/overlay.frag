// Draws a picture of the window's size over the window, pixel by pixel.

out vec4 result;

uniform sampler2D picture;

void main()
{
    result = texelFetch(picture, ivec2(gl_FragCoord.xy), 0);
}
