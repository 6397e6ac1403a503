// The details of ground.glsl where the processor draws. Their noise comes from a texture, see GroundGrain, and
// is not computed for every pixel.

uniform sampler2D grains; // broad, middle and fine
uniform float grainScale; // share of the texture that a metre of ground takes

vec3 turf(vec3 colour, vec2 place)
{
    vec3 grain = texture(grains, place * grainScale, -0.8).rgb - 0.5; // a little sharper than usual
    // The ground is earth where red outweighs green.
    float earthy = (colour.r - colour.g) / (colour.r + colour.g + 0.01);
    float smoothEarth = smoothstep(-0.14, 0.09, earthy);
    float raggedEarth = smoothstep(-0.06, 0.01, earthy + dot(grain, vec3(0.0, 0.16, 0.12)));
    float edge = smoothEarth * (1.0 - smoothEarth) * 4.0;
    float shade = dot(grain, mix(vec3(0.14, 0.24, 0.2), vec3(0.08, 0.0, 0.16), mix(smoothEarth, raggedEarth, edge)));
    return (colour + vec3(0.24, -0.035, 0.07) * (raggedEarth - smoothEarth) * edge * 0.8) * (1.0 + shade);
}
