// Makes a smaller copy for the bloom and keeps only what is brighter than the threshold.

in vec2 uv;
out vec4 result;

uniform sampler2D source;
uniform vec2 pixel;
uniform float threshold;

void main()
{
    vec3 colour = vec3(0);
    for (int y = 0; y < 2; y++)
        for (int x = 0; x < 2; x++)
            colour += min(texture(source, uv + (vec2(x, y) * 2.0 - 1.0) * pixel).rgb, vec3(8));
    colour *= 0.25;
    float brightness = max(colour.r, max(colour.g, colour.b));
    colour *= smoothstep(threshold, threshold * 2.2 + 0.001, brightness);
    result = vec4(colour, 1);
}
