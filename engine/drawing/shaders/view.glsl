// Everything that shaders need to know of one view of the world, see ViewData.cs.

layout(std140) uniform View
{
    mat4 viewProjection;
    mat4 inverseViewProjection;
    mat4 sunViewProjection;
    vec4 eyeAndTime;
    vec4 sunDirectionAndSpirit; // spirit: 0 in the living world, 1 in the spirit world
    vec4 sunLightAndFires;      // fires: brightness of flames and windows relative to the daylight
    vec4 skyLightAndStars;
    vec4 groundLightAndDisc;    // disc: cosine of half the size of sun or moon
    vec4 fogColourAndClouds;
    vec4 fogAtSunAndMoon;
    vec4 fogShape;              // strength near the ground, thinning with height, base height, strength by distance
    vec4 zenith;                // a: how thick the fog is at the eye
    vec4 horizon;               // a: how much of the sun or moon and of its glow is seen
    vec4 cloudColour;
    vec4 shadowShape;           // size of a texel, softness, distances at which shadows start and end to fade
    vec4 wind;                  // x and y: strength along world x and z; z: number of lamps
    vec4 clipPlane;             // cuts away everything under the water in reflections
    vec4 cameraRight;
    vec4 cameraUp;
    vec4 pictureSizeAndRange;   // pixels; near and far
    vec4 lampPlace[8];          // xyz, radius
    vec4 lampColour[8];
};

#define eye eyeAndTime.xyz
#define time eyeAndTime.w
#define sunDirection sunDirectionAndSpirit.xyz
#define spirit sunDirectionAndSpirit.w
#define sunLight sunLightAndFires.rgb
#define skyLight skyLightAndStars.rgb
#define groundLight groundLightAndDisc.rgb
#define fogColour fogColourAndClouds.rgb
#define fogColourAtSun fogAtSunAndMoon.rgb
