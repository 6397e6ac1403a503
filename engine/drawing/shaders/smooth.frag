// Takes the stairs out of edges, for pictures with one sample a pixel: where brightness jumps, colours are mixed along the edge.
// No conditions: they would save nothing where the processor draws.

in vec2 uv;
out vec4 result;

uniform sampler2D picture; // alpha: brightness
uniform vec2 pixel;

void main()
{
    vec4 here = texture(picture, uv);
    float lowerLeft = texture(picture, uv + vec2(-0.5, -0.5) * pixel).a;
    float lowerRight = texture(picture, uv + vec2(0.5, -0.5) * pixel).a;
    float upperLeft = texture(picture, uv + vec2(-0.5, 0.5) * pixel).a;
    float upperRight = texture(picture, uv + vec2(0.5, 0.5) * pixel).a;
    float darkest = min(min(lowerLeft, lowerRight), min(upperLeft, upperRight));
    float brightest = max(max(lowerLeft, lowerRight), max(upperLeft, upperRight));

    // At right angles to where it gets brighter: along the edge
    vec2 along = vec2(upperLeft + upperRight - lowerLeft - lowerRight, lowerLeft + upperLeft - lowerRight - upperRight);
    along /= min(abs(along.x), abs(along.y)) + 0.25 * max(brightest - darkest, 0.02);
    along = clamp(along, -6.0, 6.0) * pixel;

    vec4 mixed = (texture(picture, uv - along * 0.25) + texture(picture, uv + along * 0.25)) * 0.5;
    result = vec4(mix(here.rgb, mixed.rgb, smoothstep(0.03, 0.10, brightest - darkest)), 1);
}
