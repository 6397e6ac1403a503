// The sky: gradient, stars, aurora, clouds, sun or moon, and three saw-edged forest ridges that hide the end of the world.

#include view.glsl
#include noise.glsl

in vec2 uv;
out vec4 result;

// A processor that draws computes both sides of every condition, so unneeded parts must not be in the shader. See SkyPainter.
#ifdef PREPARED
uniform sampler2D dome; // the sky without stars, aurora, disc and forest; a: how much of stars and aurora shines through
uniform sampler2D edges;
#endif

// The highest direction that any forest edge reaches, as its y.
const float highestRidge = 0.21;

float randomAt(float n)
{
    return fract(sin(n * 12.9898) * 43758.5453);
}

float cloudNoise(vec2 p)
{
    float sum = 0.0;
    float weight = 0.5;
    for (int i = 0; i < 4; i++)
    {
        sum += weight * noise(p);
        p = mat2(1.6, 1.2, -1.2, 1.6) * p + 7.3;
        weight *= 0.5;
    }
    return sum;
}

// Returns the height of a distant forest edge: hills plus two rows of teeth, half a tooth apart.
float ridge(float azimuth, vec2 around, float base, float hills, float teeth, float toothHeight)
{
    float ground = base + hills * (noise(around * 3.1 + base * 90.0) + 0.5 * noise(around * 7.3));
    float t = azimuth * teeth;
    float first = (1.0 - abs(2.0 * fract(t) - 1.0)) * (0.35 + 0.75 * randomAt(floor(t) + teeth));
    t += 0.5;
    float second = (1.0 - abs(2.0 * fract(t) - 1.0)) * (0.35 + 0.75 * randomAt(floor(t) + teeth * 2.0));
    return max(ground + toothHeight * first, ground + toothHeight * second);
}

vec3 stars(vec3 direction, float height)
{
    vec3 scaled = direction * 62.0;
    vec3 cell = floor(scaled);
    float chance = randomAt(cell.xy + cell.z * 17.3);
    vec3 shift = vec3(randomAt(cell.xy + 3.0), randomAt(cell.yz + 9.0), randomAt(cell.zx + 5.0)) - 0.5;
    vec3 fromCentre = fract(scaled) - 0.5 - shift * 0.5;
    vec3 tint = mix(vec3(1.0, 0.9, 0.75), vec3(0.75, 0.88, 1.0), randomAt(cell.xy));
    float brightness = 0.25 + 1.6 * pow(randomAt(cell.yz), 3.0);
    return skyLightAndStars.w * step(0.84, chance) * smoothstep(0.17, 0.03, length(fromCentre)) * tint * brightness
        * smoothstep(0.03, 0.25, height);
}

vec3 aurora(vec3 direction, float height)
{
    vec2 p = direction.xz / (height + 0.30);
    float n = cloudNoise(p * 0.9 + vec2(time * 0.01, 2.0));
    float bands = exp(-abs(n - 0.47) * 26.0) + 0.6 * exp(-abs(n - 0.60) * 34.0);
    float rays = 0.55 + 0.45 * noise(vec2(p.x * 13.0 + n * 9.0, p.y * 2.0));
    return spirit * bands * rays * vec3(0.10, 0.55, 0.50) * smoothstep(0.06, 0.34, height) * 0.95;
}

// Returns the height of round heaps with creases between them, 0 to 1.
float heaps(vec2 p)
{
    float large = abs(noise(p) * 2.0 - 1.0);
    float small = abs(noise(p * 2.3 + 4.7) * 2.0 - 1.0);
    return large * 0.62 + small * 0.38;
}

float cloudThickness(vec2 p)
{
    float broad = cloudNoise(p * 1.15);
    return broad + 0.20 * (heaps(p * 4.1) - 0.28) * smoothstep(0.50, 0.64, broad);
}

// Returns the colour of the clouds, and as alpha how much they cover.
vec4 cloudsAt(vec3 direction, float height)
{
    vec2 p = direction.xz / (height + 0.20) * vec2(0.95, 1.25) + vec2(time * 0.004 + 4.1, 1.7);
    p += 0.10 * vec2(cloudNoise(p * 3.1), cloudNoise(p * 3.1 + 7.0));
    float here = cloudThickness(p);

    // A second look, one step towards the sun: if the cloud is thinner there, the sun lights it here.
    vec2 sunwards = normalize(sunDirection.xz + 0.001) * 0.07 * horizon.a;
    float beside = cloudThickness(p + sunwards);
    float edge = 0.590 - fogColourAndClouds.w;
    float cover = smoothstep(edge, edge + 0.045, here) * smoothstep(0.04, 0.16, height);
    float lit = smoothstep(-0.05, 0.05, here - beside);
    float deep = smoothstep(edge + 0.02, edge + 0.20, here);
    vec3 shade = mix(cloudColour.rgb * 0.5, mix(horizon.rgb, zenith.rgb, 0.35), 0.5);
    vec3 cloud = mix(shade, cloudColour.rgb + sunLight * 0.12, clamp(lit * 0.85 + 0.30 - deep * 0.30, 0.0, 1.0));
    return vec4(cloud, cover * 0.94);
}

// Returns the heights of the three forest edges, from the farthest to the nearest.
vec3 ridges(float azimuth, vec2 around)
{
    return vec3(
        ridge(azimuth, around, 0.055, 0.085, 150.0, 0.010),
        ridge(azimuth, around * 1.3 + 4.0, 0.030, 0.060, 230.0, 0.016),
        ridge(azimuth, around * 1.7 + 9.0, 0.012, 0.035, 160.0, 0.024));
}

vec3 gradient(vec3 direction, float up, float towardsSun)
{
    vec3 colour = mix(horizon.rgb, zenith.rgb, 1.0 - exp(-up * 3.6));
    return mix(colour, fogColourAtSun, pow(towardsSun, 6.0) * 0.55 * exp(-up * 3.0) * horizon.a);
}

vec3 glowAround(float towardsSun)
{
    return sunLight * (pow(towardsSun, 40.0) * 0.05 + pow(towardsSun, 380.0) * 0.22) * (1.0 - 0.5 * fogAtSunAndMoon.w);
}

#if defined(EDGES_ALONE)
void main()
{
    float angle = (uv.x - 0.5) * 6.2831853;
    result = vec4(ridges(uv.x, vec2(sin(angle), cos(angle))), 1);
}
#elif defined(DOME_ALONE)
void main()
{
    // The picture is a round map of all directions above the horizon, with the zenith in its middle (stereographic projection).
    vec2 p = uv * 2.0 - 1.0;
    float squared = dot(p, p);
    vec3 direction = vec3(p.x * 2.0, 1.0 - squared, p.y * 2.0) / (1.0 + squared);
    float up = max(direction.y, 0.0);
    float towardsSun = max(dot(direction, sunDirection), 0.0);
    vec4 cloud = cloudsAt(direction, up);
    result = vec4(mix(gradient(direction, up, towardsSun), cloud.rgb, cloud.a) + glowAround(towardsSun), 1.0 - cloud.a);
}
#else
void main()
{
    vec4 far = inverseViewProjection * vec4(uv * 2.0 - 1.0, 1, 1);
    vec3 direction = normalize(far.xyz / far.w - eye);
    float height = direction.y;
    float towardsSun = max(dot(direction, sunDirection), 0.0);
    float up = max(height, 0.0);

    vec3 atNight = vec3(0);
#ifndef DAY
    if (skyLightAndStars.w > 0.0 && height > 0.0)
        atNight += stars(direction, height);
    if (spirit > 0.0 && height > 0.0)
        atNight += aurora(direction, height);
#endif
#ifdef PREPARED
    vec4 prepared = texture(dome, direction.xz / (1.0 + up) * 0.5 + 0.5);
    vec3 colour = prepared.rgb + atNight * prepared.a;
#else
    vec3 colour = gradient(direction, up, towardsSun) + atNight;
    if (height > 0.0)
    {
        vec4 cloud = cloudsAt(direction, height);
        colour = mix(colour, cloud.rgb, cloud.a);
    }
    colour += glowAround(towardsSun);
#endif

    // The disc of the sun or moon. The moon has dark seas.
    vec3 disc = sunLight * 3.2 + 0.4;
    float onIt = smoothstep(groundLightAndDisc.w, groundLightAndDisc.w + (1.0 - groundLightAndDisc.w) * 0.10, towardsSun);
#ifndef DAY
    if (fogAtSunAndMoon.w > 0.0 && onIt > 0.0)
    {
        vec3 right = normalize(cross(vec3(0, 1, 0), sunDirection));
        vec2 onDisc = vec2(dot(direction, right), dot(direction, cross(sunDirection, right)));
        onDisc /= sqrt(2.0 * (1.0 - groundLightAndDisc.w));
        float seas = smoothstep(0.42, 0.66, cloudNoise(onDisc * 1.7 + 3.0));
        vec3 moon = vec3(0.95, 1.05, 1.05) * (1.05 - 0.42 * seas) * (1.0 - 0.25 * dot(onDisc, onDisc));
        disc = mix(disc, moon, fogAtSunAndMoon.w);
    }
#endif
    colour = mix(colour, disc, onIt * smoothstep(-0.02, 0.01, height) * horizon.a);

    result = vec4(colour, 1);
#ifndef HIGH
    float blur = fwidth(height) * 0.9 + 1e-5;
    if (height > highestRidge + blur)
        return;
    float azimuth = atan(direction.x, direction.z) / 6.2831853 + 0.5;
    vec3 fog = mix(fogColour, fogColourAtSun, pow(towardsSun, 5.0) * 0.85 * horizon.a);
#ifdef PREPARED
    vec3 heights = texture(edges, vec2(azimuth, 0.5)).rgb;
#else
    vec3 heights = ridges(azimuth, normalize(direction.xz + 1e-5));
#endif
    vec3 dark = fog * vec3(0.42, 0.52, 0.55);
    colour = mix(colour, mix(fog, dark, 0.20) * 0.98, smoothstep(heights.x + blur, heights.x - blur, height));
    colour = mix(colour, mix(fog, dark, 0.38), smoothstep(heights.y + blur, heights.y - blur, height));
    colour = mix(colour, mix(fog, dark, 0.58), smoothstep(heights.z + blur, heights.z - blur, height));
    colour = mix(colour, fog, smoothstep(0.075, -0.02, height) * 0.80);
    result.rgb = colour;
#endif
}
#endif
