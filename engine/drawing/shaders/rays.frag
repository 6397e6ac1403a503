// Shafts of light: draws out the bright sky around the sun, past everything that stands in front of it.

in vec2 uv;
out vec4 result;

uniform sampler2D picture;
uniform sampler2D depth;
uniform vec2 sun; // position in the picture, 0 to 1
uniform float strength;

const int Steps = 24;

void main()
{
    vec2 step = (sun - uv) * (0.92 / float(Steps));
    vec2 p = uv + step * fract(sin(dot(gl_FragCoord.xy, vec2(12.9898, 78.233))) * 43758.5453);
    vec3 sum = vec3(0);
    for (int i = 0; i < Steps; i++)
    {
        float near = max(1.0 - distance(p, sun) * 2.2, 0.0);
        if (texture(depth, p).r > 0.99999)
            sum += min(texture(picture, p).rgb, vec3(2.5)) * near * near;
        p += step;
    }
    result = vec4(sum * strength / float(Steps), 1);
}
