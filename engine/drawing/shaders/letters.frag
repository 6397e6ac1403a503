// Texts over the finished picture. Nearer things hide them.

in vec2 uv;
in vec4 colour;

uniform sampler2D picture;
uniform sampler2D depth;
uniform vec2 window;
uniform float isOnTop;

out vec4 result;

void main()
{
    if (isOnTop == 0.0 && gl_FragCoord.z > texture(depth, gl_FragCoord.xy / window).r)
        discard;
    result = texture(picture, uv) * colour;
}
