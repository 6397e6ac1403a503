// Positive alpha covers what is behind (smoke), negative alpha only adds light (sparks).

in vec2 corner;
in vec4 colour;
out vec4 result;

void main()
{
    float squared = dot(corner, corner);
    float soft = exp(-squared * 3.2) * smoothstep(1.0, 0.6, squared);
    result = vec4(colour.rgb * soft * abs(colour.a), colour.a > 0.0 ? soft * colour.a : 0.0);
}
