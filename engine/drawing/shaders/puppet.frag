// People and creatures: lit like the world, but softer, with embroidery from the pattern texture.

#define FIGURES
#include lighting.glsl

in vec3 worldPosition;
in vec3 worldNormal;
in float softness;
in vec3 cloth;
in vec3 thread;
in vec2 pattern;
in float glows;

uniform sampler2D patterns; // red: thread, green: darker
uniform vec4 tint;          // a: alpha
uniform float faded;

out vec4 result;

#include surface.glsl
#ifdef DISSOLVES
#include dissolve.glsl
#endif

void main()
{
#ifdef DISSOLVES
    dissolveAtEye(worldPosition);
#endif
    vec4 stitches = texture(patterns, pattern);
    vec3 colour = mix(cloth, thread, stitches.r) * (1.0 - 0.42 * stitches.g) * tint.rgb;
#ifdef PLAIN
    vec3 base = colour * colour;
#else
    vec3 base = pow(clamp(colour, 0.0, 1.3), vec3(2.2));
#endif

    vec3 facet = normalize(cross(dFdy(worldPosition), dFdx(worldPosition)));
    vec3 smoothNormal = normalize(worldNormal);
    vec3 normal = normalize(mix(dot(facet, smoothNormal) < 0.0 ? smoothNormal : facet, smoothNormal, softness));

    // Softer than the light on the world, but half as soft as on leaves: faces and cloth have no hard edge between light and shade.
    vec3 light;
    vec3 shown = shade(base, worldPosition, normal, 0.0, light);
    float wrap = clamp(dot(normal, sunDirection) * 0.5 + 0.5, 0.0, 1.0);
    shown += base * sunLight * wrap * wrap * 0.16;
    shown = mix(shown, base * 1.6, glows);
    shown = keepRed(shown, base, light, 1.0 - glows);
    result = vec4(addFog(shown, worldPosition), mix(1.0, tint.a, faded));
}
