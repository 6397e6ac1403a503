#include lighting.glsl

in vec3 worldPosition;
in vec2 uv;
in vec4 colour;

uniform sampler2D picture;

out vec4 result;

void main()
{
    vec4 source = texture(picture, uv) * colour;
    vec3 shown = pow(max(source.rgb, 0.0), vec3(2.2)) * 1.5;
    result = vec4(addFog(shown, worldPosition), source.a);
}
