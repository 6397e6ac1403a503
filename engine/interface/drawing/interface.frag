in vec2 place;
in vec4 tint;

uniform sampler2D picture;
// 0: shared texture with brightness and coverage; 1: texture with colours; 2: the same, colours already multiplied with alpha.
uniform float kind;

out vec4 result;

void main()
{
    vec4 texel = texture(picture, place);
    if (kind < 0.5)
        texel = vec4(texel.rrr, texel.g);
    float covered = kind < 1.5 ? texel.a * tint.a : tint.a;
    result = vec4(texel.rgb * tint.rgb * covered, texel.a * tint.a);
}
