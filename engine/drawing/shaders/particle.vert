// Smoke, sparks and fireflies: squares that face the eye.

#include view.glsl

layout(location = 0) in vec4 instancePlace; // x, y, z, half the width
layout(location = 1) in vec4 instanceColour;

out vec2 corner;
out vec4 colour;

void main()
{
    int id = gl_VertexID;
    corner.x = id == 1 || id == 2 || id == 4 ? 1.0 : -1.0;
    corner.y = id == 2 || id == 4 || id == 5 ? 1.0 : -1.0;
    colour = instanceColour;
    // Particles fade close to the eye, where they would fill the picture.
    colour.a *= smoothstep(0.5, 5.0, distance(eye, instancePlace.xyz));
    vec3 place = instancePlace.xyz + (cameraRight.xyz * corner.x + cameraUp.xyz * corner.y) * instancePlace.w;
    gl_Position = viewProjection * vec4(place, 1);
}
