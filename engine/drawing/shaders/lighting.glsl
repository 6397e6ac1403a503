// Sunlight with soft shadows, lamps, and fog.

#include view.glsl
#include noise.glsl

uniform sampler2DShadow shadowMap;

// Returns the sunlight that passes the clouds, whose shadows wander over the land. It is 1 between them.
float sunThroughClouds(vec2 place)
{
#ifdef PLAIN
    return 1.0;
#else
    float cover = noise(place * 0.017 - vec2(0.020, 0.011) * time);
    return 1.0 - 0.42 * smoothstep(0.54, 0.74, cover) * (1.0 - spirit);
#endif
}

// Returns how much sunlight reaches a place: 1 in the light, 0 in the shadow.
float sunReaches(vec3 place, vec3 normal)
{
    float away = distance(place.xz, eye.xz);
    float fade = smoothstep(shadowShape.z, shadowShape.w, away);
    float clouds = sunThroughClouds(place.xz);
    if (fade >= 1.0)
        return clouds;

    // Looks for shadows a little above the surface, more so where the light grazes it. Otherwise, surfaces
    // would cast stripes on themselves.
    float lift = 0.05 + 0.06 * (1.0 - abs(dot(normal, sunDirection)));
    vec4 seenFromSun = sunViewProjection * vec4(place + normal * lift, 1);
    vec3 texel = seenFromSun.xyz * 0.5 + 0.5;
    texel.z -= 0.0006;
#ifdef PLAIN
    float lit = texture(shadowMap, texel);
#ifdef FIGURES
    // The picture of the shadows can be two frames old, and a figure that runs away from the sun would flicker in its own shadow.
    // Therefore, things within 0.8 m throw shadows on a figure only if it is also dark 0.7 m to both sides, as behind walls.
    if (lit < 1.0)
    {
        // 0.7 m as a share of the shadow map, which is 1.6 times as wide as the distance at which shadows start to fade.
        vec3 beside = vec3(0.44 / shadowShape.z, 0, 0);
        float litBeside = max(texture(shadowMap, texel + beside), texture(shadowMap, texel - beside));
        lit = max(lit, min(litBeside, texture(shadowMap, texel - vec3(0, 0, 0.0025))));
    }
#endif
    return mix(lit, 1.0, fade);
#else
    vec2 spread = vec2(shadowShape.x * shadowShape.y);
    float lit = 0.0;
    for (int y = -1; y <= 1; y++)
        for (int x = -1; x <= 1; x++)
            lit += texture(shadowMap, vec3(texel.xy + vec2(x, y) * spread, texel.z));
    return mix(lit / 9.0, 1.0, fade) * clouds;
#endif
}

vec3 lampsAt(vec3 place, vec3 normal)
{
    vec3 light = vec3(0);
    int count = int(wind.z);
    for (int i = 0; i < count; i++)
    {
        vec3 toLamp = lampPlace[i].xyz - place;
        float squared = dot(toLamp, toLamp);
        float reach = max(1.0 - squared / (lampPlace[i].w * lampPlace[i].w), 0.0);
        float facing = max(dot(normal, toLamp * inversesqrt(squared + 0.01)), 0.0);
        light += lampColour[i].rgb * reach * reach / (1.0 + squared * 0.35) * (0.35 + 0.65 * facing);
    }
    // Strong light gets paler and is limited, so that things right beside a fire keep their colours.
    light = mix(light, vec3(dot(light, vec3(0.5, 0.4, 0.1))), 0.3 * light.r / (1.0 + light.r));
    return light * 1.1 / (1.0 + 0.6 * light.r);
}

// Returns the colour of the fog towards a place, and as alpha how much fog there is: a layer that thins with height, plus a haze
// by distance that starts at 18 m.
vec4 fogTowards(vec3 place)
{
    vec3 line = place - eye;
    float away = length(line);
    float rise = fogShape.y * line.y;
    float thickness = zenith.w * away * (abs(rise) < 1e-3 ? 1.0 : (1.0 - exp(-rise)) / rise);
    thickness += fogShape.w * max(away - 18.0, 0.0);
    float towardsSun = max(dot(line / away, sunDirection), 0.0);
    float squared = towardsSun * towardsSun;
    return vec4(mix(fogColour, fogColourAtSun, squared * squared * towardsSun * 0.85 * horizon.a), 1.0 - exp(-thickness));
}

vec3 addFog(vec3 colour, vec3 place)
{
    vec4 fog = fogTowards(place);
    return mix(colour, fog.rgb, fog.a);
}
