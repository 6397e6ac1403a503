// Ribbons and pictures in the world, and texts over it. SpritePainter computes their corners.

#include view.glsl

layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec2 vertexUv;
layout(location = 2) in vec4 vertexColour;

out vec3 worldPosition;
out vec2 uv;
out vec4 colour;

void main()
{
    worldPosition = vertexPosition;
    uv = vertexUv;
    colour = vertexColour;
    gl_Position = viewProjection * vec4(vertexPosition, 1);
}
