// Finishes a small picture for the interface: applies the tone curve, and keeps as alpha how much of each pixel is covered.

in vec2 uv;
out vec4 result;

uniform sampler2D picture;
uniform vec2 part; // share of the texture that the picture fills

void main()
{
    vec4 source = texture(picture, uv * part);
    vec3 x = source.rgb / max(source.a, 0.001) * 0.68;
    vec3 shown = clamp((x * (2.51 * x + 0.03)) / (x * (2.43 * x + 0.59) + 0.14), 0.0, 1.0);
    result = vec4(pow(shown, vec3(1.0 / 2.2)), source.a);
}
