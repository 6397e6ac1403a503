// Light on objects and ground.
// The alpha of a vertex colour tells what glows: up to 0.45 warm (windows, embers, flames),
// above 0.5 only in the spirit world (carvings, mushrooms, flowers).

#include lighting.glsl

in vec3 worldPosition;
in vec3 worldNormal;
in vec4 colour;
in float flex;
in float own;
flat in float seed;

uniform float outlineMask; // how strongly the spirit world may outline this kind of thing
uniform float faded;

out vec4 result;

#include surface.glsl
#ifdef GROUND
#include ground.glsl
#endif
#ifdef DISSOLVES
#include dissolve.glsl
#endif

void main()
{
#ifdef DISSOLVES
    dissolve(worldPosition, flex);
#endif
    // Multisampling reads past the edge of a triangle, so a colour can come out slightly
    // negative, and pow() of that makes stray black pixels.
    vec3 painted = clamp(colour.rgb, 0.0, 1.3);
#ifdef GROUND
    painted = grain(painted, worldPosition);
#endif
    vec3 base = pow(painted, vec3(2.2));
    vec3 normal = normalize(worldNormal);
#ifdef GROUND
    // Half smooth, half faceted ground. The order dFdy, dFdx suits the left-handed world.
    vec3 facet = normalize(cross(dFdy(worldPosition), dFdx(worldPosition)));
    normal = normalize(mix(normal, facet, 0.55));
#endif

    float leaf = clamp(flex * 4.0, 0.0, 1.0);
    vec3 light;
    vec3 shown = shade(base, worldPosition, normal, leaf, light);

    float glow = colour.a;
    float warmGlow = glow < 0.5 ? glow * 2.0 : 0.0;
    float spiritGlow = glow > 0.5 ? glow * 2.0 - 1.0 : 0.0;
    vec3 paleFire = vec3(dot(base, vec3(0.5, 0.4, 0.1)));
    vec3 fire = mix(vec3(1.25, 1.0, 0.8), vec3(0.5, 1.25, 1.2), spirit) * sunLightAndFires.w;
    float flicker = 0.9 + 0.1 * sin(time * 9.0 + seed * 40.0);
    shown += mix(base, paleFire, spirit) * warmGlow * warmGlow * fire * flicker;

    float breath = 0.75 + 0.25 * sin(time * 1.7 + seed * 20.0);
    vec3 glowing = shown * 0.6 + vec3(0.25, 1.6, 1.35) * spiritGlow * 2.2 * breath;
    shown = mix(shown, glowing, spirit * step(0.01, spiritGlow));
    shown = keepRed(shown, base, light, step(glow, 0.45));

    shown = mix(shown, base * 1.4, own * (1.0 - faded));
    result = vec4(addFog(shown, worldPosition), mix(outlineMask, own, faded));
}
