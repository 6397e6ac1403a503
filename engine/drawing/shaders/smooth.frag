// Smooths the edges in pictures with one sample a pixel: where brightness jumps, colours are mixed along the edge. Made for processors that
// draw, so there are no conditions, and single pixels are read wherever possible.

in vec2 uv;
out vec4 result;

uniform sampler2D picture; // alpha: brightness
uniform vec2 pixel;

float brightness(ivec2 aside)
{
    return texelFetch(picture, clamp(ivec2(gl_FragCoord.xy) + aside, ivec2(0), textureSize(picture, 0) - 1), 0).a;
}

void main()
{
    vec4 here = texelFetch(picture, ivec2(gl_FragCoord.xy), 0);
    float lowerLeft = brightness(ivec2(-1, -1));
    float lowerRight = brightness(ivec2(1, -1));
    float upperLeft = brightness(ivec2(-1, 1));
    float upperRight = brightness(ivec2(1, 1));
    float darkest = min(here.a, min(min(lowerLeft, lowerRight), min(upperLeft, upperRight)));
    float brightest = max(here.a, max(max(lowerLeft, lowerRight), max(upperLeft, upperRight)));

    // Direction along the edge, at right angles to the way in which it gets brighter
    vec2 along = vec2(upperLeft + upperRight - lowerLeft - lowerRight, lowerLeft + upperLeft - lowerRight - upperRight);
    along /= min(abs(along.x), abs(along.y)) + 0.25 * max(brightest - darkest, 0.02);
    along = clamp(along, -5.0, 5.0) * pixel;

    vec3 mixed = (texture(picture, uv - along * 0.25).rgb + texture(picture, uv + along * 0.25).rgb) * 0.5;
    result = vec4(mix(here.rgb, mixed, smoothstep(0.03, 0.12, brightest - darkest)), 1);
}
