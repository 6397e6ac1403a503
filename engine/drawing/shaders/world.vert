// Places meshes: things in a field by place, scale and rotation, single pieces by a whole matrix.

#ifdef CORNER_LIGHT
#include lighting.glsl
#else
#include view.glsl
#endif

layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec4 vertexNormalAndFlex; // w: how far the wind may bend it, 0 at the root
layout(location = 2) in vec4 vertexColour;        // a: glow, see world.frag
#ifdef PIECES
layout(location = 3) in vec4 instanceRowX;
layout(location = 4) in vec4 instanceRowY;
layout(location = 5) in vec4 instanceRowZ;
layout(location = 6) in vec4 instanceTint;        // a: alpha if faded, otherwise glow
#else
layout(location = 3) in vec4 instancePlace;       // x, y, z, scale
layout(location = 4) in vec4 instanceTurnAndTint; // rotation and slope, see FieldInstance; then red, green, blue
uniform float farthest;                           // distance at which the things in a field have shrunk to nothing
#endif

#ifdef CORNER_LIGHT
uniform float outlineMask; // see world.frag
uniform float faded;

// The colour of a place is dark + sunny in the sunlight, and dark alone in the shadow. Both include the fog.
out vec4 dark;  // a: outline mask or alpha
#ifdef GROUND
// For the ground, dark and sunny are only light: plain.frag multiplies it with the painted colour and its grain, and adds the mist.
out vec3 painted;
out vec3 mist;
#endif
#ifndef FAR
out vec3 sunny;
out vec4 seenFromSun; // a: how far shadows have faded out
#endif
#if defined(DISSOLVES) || defined(GROUND)
out vec3 worldPosition;
#else
vec3 worldPosition;
#endif
#ifdef DISSOLVES
out float flex;
#else
float flex;
#endif
vec3 worldNormal;
vec4 colour;
float own;
float seed;
#else
out vec3 worldPosition;
out vec3 worldNormal;
out vec4 colour;
out float flex;
out float own;       // the piece's own alpha or glow
flat out float seed; // differs from instance to instance, for flicker
#endif

#ifdef CORNER_LIGHT
// Computes at a corner what world.frag computes for every pixel, except for shadows. lift: metres above the surface at
// which the corner looks for shadows.
void lightCorner(float lift)
{
    float facing = dot(worldNormal, sunDirection);
    float direct = mix(max(facing, 0.0), clamp(facing * 0.62 + 0.38, 0.0, 1.0), min(flex * 3.2, 0.8));
    vec3 fromSun = sunLight * direct;
    vec3 light = mix(groundLight, skyLight, worldNormal.y * 0.5 + 0.5);
#ifdef FAR
    light += fromSun; // beyond all shadows
    fromSun = vec3(0);
#else
    vec3 toSun = (sunViewProjection * vec4(worldPosition + worldNormal * lift, 1)).xyz * 0.5 + 0.5;
    seenFromSun = vec4(toSun - vec3(0, 0, 0.0006), smoothstep(shadowShape.z, shadowShape.w, distance(worldPosition.xz, eye.xz)));
#ifndef LAMPLESS
    light += lampsAt(worldPosition, worldNormal);
#endif
#endif
    vec4 fog = fogTowards(worldPosition);
#ifdef GROUND
    painted = colour.rgb;
    mist = fog.rgb * fog.a;
    dark = vec4(light * (1.0 - fog.a), outlineMask);
    fromSun *= 1.0 - fog.a;
#else
    vec3 base = colour.rgb * colour.rgb;
    float warm = colour.a < 0.5 ? colour.a * 2.0 : 0.0;
    vec3 fire = mix(vec3(1.25, 1.0, 0.8), vec3(0.5, 1.25, 1.2), spirit) * sunLightAndFires.w;
    vec3 glow = base * warm * warm * fire + vec3(0.25, 1.6, 1.35) * max(colour.a * 2.0 - 1.0, 0.0) * 2.2 * spirit;
    vec3 shown = base * light + glow;
    vec3 inSun = base * fromSun;
    float red = clamp((base.r - 2.2 * max(base.g, base.b)) * 4.0, 0.0, 1.0) * step(colour.a, 0.45) * spirit;
    const vec3 stays = vec3(1.15, 0.10, 0.07);
    shown = mix(shown, stays * (0.30 + dot(light, vec3(0.264))), red);
    inSun = mix(inSun, stays * dot(fromSun, vec3(0.264)), red);
    float shines = own * (1.0 - faded);
    dark = vec4(mix(mix(shown, base * 1.4, shines), fog.rgb, fog.a), mix(outlineMask, own, faded));
    fromSun = inSun * ((1.0 - shines) * (1.0 - fog.a));
#endif
#ifndef FAR
    sunny = fromSun;
#endif
}
#endif

// Returns the sine of an angle that is given in turns. Up to a hundredth off, but much faster than sin().
float sineOf(float turns)
{
    float t = abs(fract(turns + 0.25) * 2.0 - 1.0);
    return 1.0 - 2.0 * t * t * (3.0 - 2.0 * t);
}

float wave(float x)
{
    return sineOf(x * 0.15915494);
}

vec3 turn(vec3 v, float cosine, float sine)
{
    return vec3(v.x * cosine + v.z * sine, v.y, -v.x * sine + v.z * cosine);
}

void main()
{
#ifdef PIECES
    vec3 origin = vec3(instanceRowX.w, instanceRowY.w, instanceRowZ.w);
    vec4 local = vec4(vertexPosition, 1);
    vec3 place = vec3(dot(instanceRowX, local), dot(instanceRowY, local), dot(instanceRowZ, local));
    // Undoes uneven scale, which stretches faces, but not their normals.
    vec3 stretch = instanceRowX.xyz * instanceRowX.xyz + instanceRowY.xyz * instanceRowY.xyz + instanceRowZ.xyz * instanceRowZ.xyz;
    vec3 normal = vertexNormalAndFlex.xyz / max(stretch, vec3(1e-6));
    worldNormal = vec3(dot(instanceRowX.xyz, normal), dot(instanceRowY.xyz, normal), dot(instanceRowZ.xyz, normal));
    colour = vec4(vertexColour.rgb * instanceTint.rgb, vertexColour.a);
    own = instanceTint.a;
#else
    vec3 origin = instancePlace.xyz;
    float away = distance(origin.xz, eye.xz);
    float scale = instancePlace.w * smoothstep(farthest, farthest * 0.85, away);
    float cosine = sineOf(instanceTurnAndTint.x + 0.25);
    float sine = sineOf(instanceTurnAndTint.x);
    vec3 place = turn(vertexPosition * scale, cosine, sine);
#if !defined(FAR) && !defined(GROUND)
    place.y += floor(instanceTurnAndTint.x) * 0.05 * scale * vertexPosition.z;
#endif
    place += origin;
    worldNormal = turn(vertexNormalAndFlex.xyz, cosine, sine);
    colour = vec4(vertexColour.rgb * instanceTurnAndTint.yzw, vertexColour.a);
    own = 0.0;
#endif

    flex = max(vertexNormalAndFlex.w, 0.0);
#ifndef FAR
    if (flex > 0.0)
    {
        // Fast sine waves make plants sway, and a slow one makes gusts that wander over the land.
        float phase = dot(origin.xz, vec2(0.13, 0.17)) + time;
        float gust = 0.55 + 0.45 * wave(phase * 0.7 + place.x * 0.05);
#ifdef CORNER_LIGHT
        float sway = wave(phase * 2.6 + place.x * 1.1 + place.z * 0.8) * 0.8;
#else
        float sway = wave(phase * 1.9 + place.y * 0.5) * 0.6 + wave(phase * 4.3 + place.x * 1.7 + place.z * 1.3) * 0.4;
#endif
        place.xz += wind.xy * (flex * gust * (sway * 0.5 + 0.35));
    }

#ifdef PIECES
    // Moves flames, which have the brightest of all warm glows.
    if (vertexColour.a > 0.48 && vertexColour.a < 0.5)
    {
        float rise = max(place.y - origin.y - 0.1, 0.0);
        float turn = dot(vertexPosition.xz, vec2(9.0, 13.0)) + origin.x;
        place.xz += vec2(sin(time * 7.3 + turn + rise * 5.0), cos(time * 6.1 + turn * 1.7 + rise * 4.0)) * rise * 0.13;
        place.y += rise * (0.22 * sin(time * 9.7 + turn * 2.3) + 0.12 * sin(time * 17.0 + turn));
    }
#endif
#endif

    worldPosition = place;
    seed = fract(dot(origin.xz, vec2(0.37, 0.71)));
    gl_Position = viewProjection * vec4(place, 1);
#ifdef CORNER_LIGHT
    // No clip distance is set, as plain water mirrors the sky alone. Leaves look for shadows above themselves, or the crown of a
    // tree would cast stripes on them.
    lightCorner(0.08 + flex * clamp(place.y - origin.y - 1.0, 0.0, 2.5));
#else
    gl_ClipDistance[0] = dot(vec4(place, 1), clipPlane);
#endif
}
