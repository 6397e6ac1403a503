// Details between the corners of the ground, which are a metre apart: ragged edges of paths, worn earth, and tufts of grass where the real
// ones are too far away to be drawn.

vec3 grain(vec3 colour, vec3 place)
{
    vec2 p = place.xz;
    float away = distance(eye, place);
    float near = smoothstep(45.0, 8.0, away);
    float broad = noise(p * 0.8 + 3.1);
    float middle = noise(p * 2.9);
    float fine = mix(0.5, noise(p * vec2(9.0, 11.0)), near);

    // The ground is earth where red outweighs green. The edge of the earth follows the tufts, not the corners.
    float earthy = (colour.r - colour.g) / (colour.r + colour.g + 0.01);
    float smoothEarth = smoothstep(-0.14, 0.09, earthy);
    float raggedEarth = smoothstep(-0.06, 0.01, earthy + (middle - 0.5) * 0.16 + (fine - 0.5) * 0.12);
    float edge = smoothEarth * (1.0 - smoothEarth) * 4.0;
    colour += vec3(0.24, -0.035, 0.07) * (raggedEarth - smoothEarth) * edge * 0.8;

    float earth = mix(smoothEarth, raggedEarth, edge);
    // Paints the light and shade of grass where its blades are no longer drawn.
    float tufts = (middle - 0.5) * mix(0.30, 0.10, near) + (fine - 0.5) * 0.13 + (broad - 0.5) * 0.14;
    float trodden = (broad - 0.5) * 0.08 + (fine - 0.5) * 0.10;
    float shade = mix(tufts, trodden, earth);

    // Near the eye, there is grit on the earth, and single blades between the real ones.
    float feet = smoothstep(13.0, 4.0, away);
    if (feet > 0.0)
        shade += (noise(p * (earth > 0.5 ? vec2(31.0, 34.0) : vec2(47.0, 16.0))) - 0.5) * mix(0.28, 0.2, earth) * feet;
    return clamp(colour * (1.0 + shade), 0.0, 1.0);
}
