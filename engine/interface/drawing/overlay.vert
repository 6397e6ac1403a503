// Draws an upright rectangle of the window.

uniform vec4 area; // lower left and upper right corner, from -1 to 1

void main()
{
    vec2 share = vec2(gl_VertexID == 1 || gl_VertexID > 3, gl_VertexID == 2 || gl_VertexID == 3 || gl_VertexID == 5);
    gl_Position = vec4(mix(area.xy, area.zw, share), 0.0, 1.0);
}
