// Lets plants go, grain by grain, where they are at the eye or hide what the picture is about. A shader that drops pixels is
// slow, so only the few plants that may do so are drawn with it.

uniform vec3 subject;

// The order in which the pixels of a square go, spread evenly.
float orderOfPixel()
{
    ivec2 p = ivec2(gl_FragCoord.xy);
    int x = p.x ^ p.y;
    int order = (x & 1) << 3 | (p.y & 1) << 2 | (x & 2) | (p.y & 2) >> 1;
    return (float(order) + 0.5) / 16.0;
}

// Only where they would fill the picture: whoever comes from behind has to be seen.
void dissolveAtEye(vec3 place)
{
    if (smoothstep(0.9, 1.9, distance(place, eye)) < orderOfPixel())
        discard;
}

void dissolve(vec3 place)
{
    vec3 line = subject - eye;
    vec3 toPlace = place - eye;
    float along = dot(toPlace, line) / dot(line, line);
    float aside = distance(toPlace, line * clamp(along, 0.0, 1.0));
    float keptAtEye = smoothstep(1.3, 2.8, length(toPlace));
    float keptBefore = max(smoothstep(0.7, 1.5, aside), smoothstep(0.92, 1.02, along));
    if (min(keptAtEye, keptBefore) < orderOfPixel())
        discard;
}
