// Lets plants go, grain by grain, where they are at the eye or hide what the picture is about. A shader that drops pixels is
// slow, so only the few plants that may do so are drawn with it.

uniform vec3 subject;
uniform float cleared; // metres around the subject, and one more around the eye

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

// Clears the way from the eye to the subject. The branches of trees part all around it, so that one sees who fights with it; their
// trunks and all that is smaller stay beside it and behind.
// bends: how far the wind may bend it, 0 for trunks.
void dissolve(vec3 place, float bends)
{
    vec3 line = subject - eye;
    vec3 toPlace = place - eye;
    float along = dot(toPlace, line) / dot(line, line);
    float way = clamp(along, 0.0, 1.0);
    float aside = distance(toPlace, line * way);
    float kept = smoothstep(0.78, 1.0, aside / (cleared + 1.0 - way));
    if (bends == 0.0 || cleared < 1.5)
        kept = max(kept, smoothstep(1.0, 1.1, along + 0.08 * min(aside, 1.0)));
    if (kept < orderOfPixel())
        discard;
}
