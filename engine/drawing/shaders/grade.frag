// The last step of the world's picture: bloom, exposure, tone curve, colour grade, vignette, and the look of the spirit world.

in vec2 uv;
out vec4 result;

uniform sampler2D picture;    // alpha: outline mask
uniform sampler2D smallBloom;
uniform sampler2D wideBloom;
uniform sampler2D rays;
uniform float hasRays;
uniform sampler2D depth;
uniform vec4 grade;           // exposure, bloom, saturation, vignette
uniform vec3 shadowTint;
uniform vec3 highlightTint;
uniform float spirit;
uniform vec2 pixel;
uniform vec2 nearAndFar;

float distanceAt(vec2 p)
{
    float z = texture(depth, p).r * 2.0 - 1.0;
    float near = nearAndFar.x;
    float far = nearAndFar.y;
    return 2.0 * near * far / (far + near - z * (far - near));
}

vec3 toneCurve(vec3 x)
{
    x *= 0.62;
    return clamp((x * (2.51 * x + 0.03)) / (x * (2.43 * x + 0.59) + 0.14), 0.0, 1.0);
}

vec3 toScreen(vec3 colour)
{
#ifdef PLAIN
    return sqrt(toneCurve(colour));
#else
    return pow(toneCurve(colour), vec3(1.0 / 2.2));
#endif
}

// Returns the strength of pale outlines where the depth jumps.
float outline(vec4 source)
{
    float here = distanceAt(uv);
    vec2 step = pixel * 1.25;
    vec2 aside = vec2(step.x, 0);
    vec2 above = vec2(0, step.y);
    float left = distanceAt(uv - aside);
    float right = distanceAt(uv + aside);
    float over = distanceAt(uv + above);
    float under = distanceAt(uv - above);
    float edge = (abs(left + right - 2.0 * here) + abs(over + under - 2.0 * here)) / here;
    float maskBeside = max(texture(picture, uv + aside).a, texture(picture, uv - aside).a);
    float maskAbove = max(texture(picture, uv + above).a, texture(picture, uv - above).a);
    return smoothstep(0.04, 0.25, edge) * exp(-here * 0.022) * min(source.a, max(maskBeside, maskAbove));
}

vec3 spiritLook(vec4 source, vec3 small, vec3 wide)
{
    // Brightness decides between night blue, mist blue and white. Red and glowing green-blue stay.
    vec3 plain = toScreen((source.rgb * 0.85 + small * 1.3 + wide * 2.3) * grade.x * 1.05);
    float brightness = dot(plain, vec3(0.28, 0.6, 0.12));
    float red = clamp((plain.r - max(plain.g, plain.b) - 0.06) * 4.0, 0.0, 1.0);
    float cyan = clamp((min(plain.g, plain.b) - plain.r) * 2.5, 0.0, 1.0);
    vec3 colour = mix(vec3(0.015, 0.040, 0.085), vec3(0.22, 0.40, 0.54), smoothstep(0.0, 0.5, brightness));
    colour = mix(colour, vec3(0.86, 0.97, 1.0), smoothstep(0.40, 0.95, brightness));
    colour = mix(colour, plain, 0.22);
    colour = mix(colour, plain * vec3(1.15, 0.9, 0.9), max(red * 0.95, cyan * 0.45));
#ifndef PLAIN
    colour += vec3(0.42, 0.88, 0.92) * outline(source) * 0.42;
#endif

    vec2 fromCentre = uv - 0.5;
    float border = dot(fromCentre, fromCentre);
    colour *= 1.0 - border * 1.15;
    return colour + vec3(0.10, 0.22, 0.25) * smoothstep(0.18, 0.62, border) * 0.55;
}

void main()
{
#ifdef PLAIN
    vec4 source = texelFetch(picture, ivec2(gl_FragCoord.xy), 0); // both have the same size, and this is a quarter of the work
#else
    vec4 source = texture(picture, uv);
#endif
#ifdef GLOWS
    vec3 small = texture(smallBloom, uv).rgb;
    vec3 wide = texture(wideBloom, uv).rgb;
#else
    const vec3 small = vec3(0);
    const vec3 wide = vec3(0);
#endif
#ifndef PLAIN
    source.rgb += texture(rays, uv).rgb * hasRays;
#endif
    vec3 colour = toScreen((source.rgb + (small * 0.6 + wide * 0.8) * grade.y) * grade.x);

    float brightness = dot(colour, vec3(0.3, 0.59, 0.11));
    colour = mix(vec3(brightness), colour, grade.z);
    colour = mix(colour, colour * colour * (3.0 - 2.0 * colour), 0.30);
    colour += shadowTint * (1.0 - brightness) * (1.0 - brightness) * 0.5;
    colour += highlightTint * brightness * brightness * 0.5;
#ifndef LIVING
    if (spirit > 0.0)
        colour = mix(colour, spiritLook(source, small, wide), spirit);
#endif

    vec2 fromCentre = uv - 0.5;
    colour *= 1.0 - dot(fromCentre, fromCentre) * grade.w;

#ifdef PLAIN
    result = vec4(colour, dot(colour, vec3(0.3, 0.59, 0.11))); // alpha: brightness, for smooth.frag
#else
    // Half a step of noise, against bands in the sky.
    float grain = fract(sin(dot(gl_FragCoord.xy, vec2(12.9898, 78.233))) * 43758.5453);
    result = vec4(colour + (grain - 0.5) / 255.0, 1);
#endif
}
