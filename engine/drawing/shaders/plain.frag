// The light of world.frag where the processor draws: everything but shadows is computed at the corners, see world.vert.

#include view.glsl

in vec4 dark;
#ifdef GROUND
in vec3 painted;
in vec3 mist;
#endif
#ifndef FAR
in vec3 sunny;
in vec4 seenFromSun;
uniform sampler2DShadow shadowMap;
#endif

out vec4 result;

#if defined(DISSOLVES) || defined(GROUND)
in vec3 worldPosition;
#endif
#ifdef DISSOLVES
in float flex;
#include dissolve.glsl
#endif
#ifdef GROUND
#include turf.glsl
#endif

void main()
{
#ifdef DISSOLVES
    dissolve(worldPosition, flex);
#endif
    vec3 shown = dark.rgb;
#ifndef FAR
    shown += sunny * max(texture(shadowMap, seenFromSun.xyz), seenFromSun.w);
#endif
#ifdef GROUND
    vec3 grained = turf(painted, worldPosition.xz);
    shown = shown * grained * grained + mist;
#endif
    result = vec4(shown, dark.a);
}
