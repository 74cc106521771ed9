// Common part of the vertex shaders. Everything that changes slowly across a surface is calculated at its vertices: light, fog, and the direction of the light.

layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec4 vertexNormal;    // w is the glow
layout(location = 2) in vec4 vertexTangent;   // w is added to the fraction of the second material
layout(location = 3) in vec2 vertexTexCoord;
layout(location = 4) in vec4 vertexColour;    // w is the gloss

const float MAX_GLOW = 8.0;

uniform mat4 view;
uniform vec3 lightTint;         // colour factor for baked light
uniform vec3 fogAbove;          // fog colour above the horizon
uniform float triangleSize;

// Packed in vec4, because each output costs time for every triangle.
out vec4 surface;               // texture coordinates, gloss, added fraction of the second material
out vec4 lightSlope;            // direction of the light within the surface, then the slope that reflects it to the camera
out vec3 lit;                   // light after passing through the fog
out vec3 haze;

#include "light.glsl"

// light is baked, or comes from a probe. direction is its mean direction: the shorter, the more the light comes from all sides.
void shade(vec3 position, vec3 n, vec3 tangent, vec3 light, vec3 direction, vec3 tint)
{
    light *= lightTint;
    n = normalize(n);

    vec3 toEye = eye - position;
    float distance = length(toEye);
    toEye *= 1.0 / distance;

    // Lights that can move or vanish: the party's lantern, spells, objects that glow until they are taken.
    float brightness = dot(light, vec3(0.3, 0.55, 0.15)) + 0.0001;
    direction *= brightness;
    for (int i = 0; i < lightCount; i++)
    {
        vec3 toLight = lightPositions[i].xyz - position;
        float squared = dot(toLight, toLight);
        toLight *= inversesqrt(squared);
        vec3 added = lightColours[i] * (strengthAt(squared, lightPositions[i].w) * max(dot(n, toLight) * 0.9 + 0.1, 0.0));
        float addedBrightness = dot(added, vec3(0.3, 0.55, 0.15));
        light += added;
        direction += toLight * addedBrightness;
        brightness += addedBrightness;
    }
    direction *= 1.0 / brightness;

    // Adds some white to strongly coloured light, so that surfaces keep their own colour.
    float strongest = max(max(light.r, light.g), light.b), weakest = min(min(light.r, light.g), light.b);
    light += (brightness - light) * (0.52 * (strongest - weakest) / (strongest + 0.0001));

    tangent = normalize(tangent - n * dot(n, tangent));
    vec3 bitangent = cross(tangent, n);
    float perLength = 1.0 / (length(direction) + 0.001);
    vec2 slope = vec2(dot(direction, tangent), dot(direction, bitangent)) * (1.0 / max(dot(n, direction) * perLength, 0.4));
    vec3 halfVector = normalize(direction * perLength + toEye);
    vec2 reflection = vec2(dot(halfVector, tangent), dot(halfVector, bitangent)) + (dot(halfVector, n) < 0.0 ? 4.0 : 0.0);

    surface = vec4(vertexTexCoord, vertexColour.a, vertexTangent.w);
    lightSlope = vec4(slope, reflection);
    float visibility = transmittance(distance);
    float darkening = vignette(vec3(view[0].w, view[1].w, view[2].w), -toEye);
    light *= 1.0 - darkening * min(2.5 * brightness, 0.95);   // dark areas are darkened less, so that they stay visible
    lit = toLinear(vertexColour.rgb) * (light * tint + vertexNormal.w * MAX_GLOW) * visibility;
    haze = mix(fog, fogAbove, smoothstep(0.1, 0.4, -toEye.y)) * (1.0 - visibility) + halos(toEye, distance, 0.12, triangleSize / distance);
    haze *= 1.0 - 0.5 * darkening;
    gl_Position = view * vec4(position, 1.0);
}
