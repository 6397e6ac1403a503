// A whole figure as one mesh. Each vertex is moved by one or two bones.

#include view.glsl

layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec4 vertexNormalAndSoftness;
layout(location = 2) in vec2 vertexPattern;
layout(location = 3) in vec4 vertexColour; // a: colour group
layout(location = 4) in vec3 vertexBones;  // first, second, weight of the second

uniform vec4 bones[72]; // three rows for each of 24 bones
uniform vec4 model[3];
uniform vec4 tints[10];

out vec3 worldPosition;
out vec3 worldNormal;
out float softness;
out vec3 cloth;
out vec3 thread;
out vec2 pattern;
out float glows;

const int AccentGroup = 6;
const int GlowingGroup = 8;

void main()
{
    int first = int(vertexBones.x) * 3;
    int second = int(vertexBones.y) * 3;
    float weight = vertexBones.z / 255.0;
    vec4 rowX = mix(bones[first], bones[second], weight);
    vec4 rowY = mix(bones[first + 1], bones[second + 1], weight);
    vec4 rowZ = mix(bones[first + 2], bones[second + 2], weight);

    vec4 rest = vec4(vertexPosition, 1);
    vec4 posed = vec4(dot(rowX, rest), dot(rowY, rest), dot(rowZ, rest), 1);
    vec3 normal = vertexNormalAndSoftness.xyz;
    vec3 turned = vec3(dot(rowX.xyz, normal), dot(rowY.xyz, normal), dot(rowZ.xyz, normal));
    worldPosition = vec3(dot(model[0], posed), dot(model[1], posed), dot(model[2], posed));
    worldNormal = vec3(dot(model[0].xyz, turned), dot(model[1].xyz, turned), dot(model[2].xyz, turned));
    softness = max(vertexNormalAndSoftness.w, 0.0);

    int group = int(vertexColour.a * 255.0 + 0.5);
    glows = group == GlowingGroup ? 1.0 : 0.0;
    cloth = vertexColour.rgb * (group == 0 ? 1.0 : 1.275) * tints[group].rgb;
    // Embroidery takes the accent colour; on cloth of that colour it is cream.
    thread = group == AccentGroup ? vec3(0.96, 0.86, 0.66) : tints[AccentGroup].rgb;
    pattern = vertexPattern;
    gl_ClipDistance[0] = dot(vec4(worldPosition, 1), clipPlane);
    gl_Position = viewProjection * vec4(worldPosition, 1);
}
