// What ground.glsl works out for every pixel, from a picture of its noise: ragged edges of paths, tufts between the blades.

uniform sampler2D grains; // broad, middle and fine
uniform float grainScale; // pictures a metre

vec3 turf(vec3 colour, vec2 place)
{
    vec3 grain = texture(grains, place * grainScale, -0.8).rgb - 0.5; // a little crisper than calm
    // Earth is where red outweighs green.
    float earthy = (colour.r - colour.g) / (colour.r + colour.g + 0.01);
    float smoothEarth = smoothstep(-0.14, 0.09, earthy);
    float raggedEarth = smoothstep(-0.06, 0.01, earthy + dot(grain, vec3(0.0, 0.16, 0.12)));
    float edge = smoothEarth * (1.0 - smoothEarth) * 4.0;
    float shade = dot(grain, mix(vec3(0.14, 0.24, 0.2), vec3(0.08, 0.0, 0.16), mix(smoothEarth, raggedEarth, edge)));
    return (colour + vec3(0.24, -0.035, 0.07) * (raggedEarth - smoothEarth) * edge * 0.8) * (1.0 + shade);
}
