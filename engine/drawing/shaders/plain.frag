// The light of world.frag for processors that draw by themselves: what can be worked out at corners is, see world.vert.

#include view.glsl

in vec3 worldNormal;
in vec4 colour;
in float flex;
in float own;
in vec4 fog;
in vec4 cornerLight; // a: how far shadows have faded out
in vec3 cornerGlow;
in vec3 seenFromSun;

uniform sampler2DShadow shadowMap;
uniform float outlineMask;
uniform float faded;

out vec4 result;

#if defined(DISSOLVES) || defined(GROUND)
in vec3 worldPosition;
#endif
#ifdef DISSOLVES
#include dissolve.glsl
#endif
#ifdef GROUND
#include turf.glsl
#endif

void main()
{
#ifdef DISSOLVES
    dissolve(worldPosition);
#endif
#ifdef GROUND
    vec3 painted = turf(colour.rgb, worldPosition.xz);
#else
    vec3 painted = colour.rgb;
#endif
    vec3 base = painted * painted;
    float facing = dot(worldNormal, sunDirection);
    float direct = mix(max(facing, 0.0), clamp(facing * 0.62 + 0.38, 0.0, 1.0), min(flex * 3.2, 0.8));
#ifdef FAR
    const float lit = 1.0; // beyond all shadows
#else
    float lit = max(texture(shadowMap, seenFromSun), cornerLight.a);
#endif
    vec3 light = mix(groundLight, skyLight, worldNormal.y * 0.5 + 0.5) + sunLight * (direct * lit) + cornerLight.rgb;
    vec3 shown = base * light + cornerGlow;
    if (spirit > 0.0)
    {
        float red = clamp((base.r - 2.2 * max(base.g, base.b)) * 4.0, 0.0, 1.0) * step(colour.a, 0.45) * spirit;
        shown = mix(shown, vec3(1.15, 0.10, 0.07) * (0.30 + dot(light, vec3(0.33)) * 0.8), red);
    }
    shown = mix(shown, base * 1.4, own * (1.0 - faded));
    result = vec4(mix(shown, fog.rgb, fog.a), mix(outlineMask, own, faded));
}
