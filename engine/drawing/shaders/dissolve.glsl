// Dissolves plants that hide the camera's subject, and figures right at the eye, by dropping single pixels. Shaders that drop
// pixels are slow, so they draw only the few plants and figures that need it.

uniform vec3 subject;
uniform float cleared; // radius around the subject in which plants dissolve, in metres; around the eye, it is 1 m larger. 0 for weapons

// Returns a threshold from 0 to 1 for this pixel, which is dropped if less than that is kept of a surface. The thresholds are spread
// evenly over squares of 4 by 4 pixels.
float orderOfPixel()
{
    ivec2 p = ivec2(gl_FragCoord.xy);
    int x = p.x ^ p.y;
    int order = (x & 1) << 3 | (p.y & 1) << 2 | (x & 2) | (p.y & 2) >> 1;
    return (float(order) + 0.5) / 16.0;
}

// For figures: drops pixels less than 2 m from the eye, where a figure would fill the picture. Figures farther away stay visible even
// if they hide the subject, as they may be attackers.
void dissolveAtEye(vec3 place)
{
    if (smoothstep(0.9, 1.9, distance(place, eye)) < orderOfPixel())
        discard;
}

// For plants: drops pixels around the line from the eye to the subject. Branches of trees also dissolve beside and behind the subject,
// where they would hide its attackers. Trunks and smaller plants stay visible there.
// Weapons dissolve only where the figures that hold them do.
// bends: how far the wind may bend the plant at this place; 0 for trunks.
void dissolve(vec3 place, float bends)
{
    if (cleared == 0.0)
    {
        dissolveAtEye(place);
        return;
    }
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
