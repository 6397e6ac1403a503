// Ponds: the mirrored picture, broken by small waves; clear at the shore, dark in the middle.

#include lighting.glsl
#include noise.glsl

in vec3 worldPosition;
in vec3 worldNormal;
in vec4 colour; // r: depth of the water, 0 to 1

uniform sampler2D reflection; // the world upside down or, where the processor draws, the dome of the sky: see sky.frag
uniform float hasReflection;
uniform vec4 clearWater; // see Renderer.ClearWater

out vec4 result;

#ifdef PLAIN
// Returns the reflection of the sky, and below it that of the dark woods that stand around every pond.
vec3 mirroredAt(vec3 direction, vec3 sky)
{
    float up = max(direction.y, 0.0);
    sky = mix(sky, texture(reflection, direction.xz / (1.0 + up) * 0.5 + 0.5).rgb, hasReflection);
    vec2 around = direction.xz * inversesqrt(dot(direction.xz, direction.xz) + 1e-4);
    float trees = 0.02 + 0.15 * noise(around * 7.0 + 3.0) + 0.08 * noise(around * 31.0);
    vec3 woods = (skyLight + sunLight * 0.18) * vec3(0.065, 0.150, 0.115) + fogColour * 0.16;
    return mix(woods, sky, smoothstep(trees - 0.05, trees + 0.05, up));
}
#endif

void main()
{
    vec2 p = worldPosition.xz;
    vec2 waves = vec2(noise(p * 1.1 + time * 0.35), noise(p * 1.3 - time * 0.3));
#ifdef PLAIN
    vec2 slope = 0.7 * (waves - 0.5);
#else
    vec2 slope = waves - vec2(noise(p * 1.1 + vec2(0.35, 0) + time * 0.35), noise(p * 1.3 + vec2(0, 0.35) - time * 0.3));
#endif
    slope += 0.5 * vec2(noise(p * 3.7 + time * 0.6) - 0.5, noise(p * 3.9 - time * 0.5) - 0.5);
    float inArea = clamp((clearWater.z - distance(p, clearWater.xy)) / (clearWater.z * 0.2 + 1e-4), 0.0, 1.0);
    float clear = clearWater.w * inArea;
    float black = inArea - clear;
    vec3 normal = normalize(vec3(slope.x * 0.10, 1, slope.y * 0.10));
    vec3 toEye = normalize(eye - worldPosition);

    // Flat views see reflections, steep views see into the water.
    float depth = colour.r;
    float mirror = 0.04 + 0.96 * pow(1.0 - max(dot(normal, toEye), 0.0), 4.0);
    float away = distance(eye, worldPosition);
    vec3 sky = mix(horizon.rgb, zenith.rgb, 0.86) * 1.35;
#ifdef PLAIN
    vec3 wavy = normalize(vec3(slope.x * 0.09, 1.0 + away * 0.05, slope.y * 0.14));
    vec3 mirrored = mirroredAt(reflect(-toEye, wavy), sky);
#else
    vec2 shift = vec2(slope.x, slope.y * 1.6) * 0.034 / (1.0 + away * 0.07);
    vec3 mirrored = texture(reflection, gl_FragCoord.xy / pictureSizeAndRange.xy + shift).rgb;
    mirrored = mix(mirrored, sky, max(0.55 * smoothstep(0.10, 0.7, mirror), 1.0 - hasReflection));
#endif

    // Forest water is brown and green: it swallows the red of a violet sky first.
    mirrored *= mix(vec3(1), vec3(0.62, 0.92, 0.90), smoothstep(0.0, 0.35, (mirrored.r + mirrored.b - 2.0 * mirrored.g) / (mirrored.g + 0.02)));

    float lit = sunReaches(worldPosition, vec3(0, 1, 0));
    vec3 body = mix(vec3(0.16, 0.30, 0.24), vec3(0.015, 0.075, 0.085), smoothstep(0.0, 0.75, depth));
    // Clear water is blue-green, with a net of sunlight that moves over the ground. By moonlight, both nearly vanish.
    float sun = min(sunLight.r, 1.0);
    float net = pow(1.0 - abs(waves.x - waves.y), 14.0);
    vec3 bright = mix(vec3(0.20, 0.62, 0.56), vec3(0.02, 0.30, 0.40), smoothstep(0.05, 0.6, depth));
    body = mix(body, bright * (0.2 + sun * (0.6 + 0.7 * lit * net)), clear);
    body *= skyLight * (0.9 + 0.3 * clear) + sunLight * 0.30 * lit;
    mirrored *= mix(vec3(0.92), vec3(0.66, 0.92, 0.90), clear);
    // Black water is a dark mirror. Shadows stay visible on it, as they tell players in a fight where their enemy is.
    body *= 1.0 - black * mix(0.94, 0.68, lit);
    mirrored *= 1.0 - black * mix(0.88, 0.76, lit);
    vec3 shown = mix(body, mirrored, clamp(mirror + 0.16, 0.0, 0.93) * (1.0 - 0.45 * clear));

    vec3 halfway = normalize(toEye + sunDirection);
    vec3 ripple = normalize(vec3(slope.x * 0.35, 1, slope.y * 0.35));
    // The sun glitters less where the eye looks steeply into the water.
    shown += sunLight * lit * pow(max(dot(ripple, halfway), 0.0), 500.0) * mix(0.7, 2.8, smoothstep(0.06, 0.4, mirror));

    float foam = smoothstep(0.10, 0.0, depth + 0.05 * sin(time * 1.1 + noise(p * 1.5) * 9.0));
    shown = mix(shown, (skyLight + sunLight * 0.5 * lit) * vec3(0.55, 0.62, 0.55), foam * (0.38 - 0.26 * black));

    float opacity = clamp(smoothstep(0.0, 0.07, depth) * 0.97, 0.0, 1.0);
    result = vec4(mix(shown, addFog(shown, worldPosition), 0.55), opacity);
}
