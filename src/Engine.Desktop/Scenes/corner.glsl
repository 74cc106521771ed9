// Common part of the vertex shaders. Everything that changes slowly across a surface is calculated at its vertices: light, fog, and the direction of the light.

layout(location = 0) in vec3 vertexPlace;
layout(location = 1) in vec4 vertexNormal;    // w is the glow
layout(location = 2) in vec4 vertexTangent;   // w is added to the share of the second material
layout(location = 3) in vec2 vertexSpot;
layout(location = 4) in vec4 vertexTint;      // w is the gloss

const float MOST_GLOW = 8.0;

uniform mat4 view;
uniform vec3 tone;              // colour factor for baked light
uniform vec3 fogAbove;          // fog colour above the horizon

// Packed in vec4, because each output costs time for every triangle.
out vec4 surface;               // texture coordinates, gloss, added share of the second material
out vec4 leaning;               // direction of the light within the surface, then the slope that reflects it to the camera
out vec3 lit;                   // light after passing through the fog
out vec3 haze;

#include "light.glsl"

// light is baked, or comes from a probe. from is its mean direction: the shorter, the more the light comes from all sides.
void shade(vec3 position, vec3 n, vec3 along, vec3 light, vec3 from, vec3 tint)
{
    light *= tone;
    n = normalize(n);

    vec3 toEye = eye - position;
    float distance = length(toEye);
    toEye *= 1.0 / distance;

    // Lights that can move or vanish: the party's lantern, spells, objects that glow until they are taken.
    float brightness = dot(light, vec3(0.3, 0.55, 0.15)) + 0.0001;
    from *= brightness;
    for (int i = 0; i < lightCount; i++)
    {
        vec3 toLight = lightPlaces[i].xyz - position;
        float squared = dot(toLight, toLight);
        toLight *= inversesqrt(squared);
        vec3 more = lightColours[i] * (strengthAt(squared, lightPlaces[i].w) * max(dot(n, toLight) * 0.9 + 0.1, 0.0));
        float moreBrightness = dot(more, vec3(0.3, 0.55, 0.15));
        light += more;
        from += toLight * moreBrightness;
        brightness += moreBrightness;
    }
    from *= 1.0 / brightness;

    // Adds some white to strongly coloured light, so that surfaces keep their own colour.
    float strongest = max(max(light.r, light.g), light.b), weakest = min(min(light.r, light.g), light.b);
    light += (brightness - light) * (0.52 * (strongest - weakest) / (strongest + 0.0001));

    along = normalize(along - n * dot(n, along));
    vec3 across = cross(along, n);
    float perLength = 1.0 / (length(from) + 0.001);
    vec2 lean = vec2(dot(from, along), dot(from, across)) * (1.0 / max(dot(n, from) * perLength, 0.4));
    vec3 between = normalize(from * perLength + toEye);
    vec2 mirror = vec2(dot(between, along), dot(between, across)) + (dot(between, n) < 0.0 ? 4.0 : 0.0);

    surface = vec4(vertexSpot, vertexTint.a, vertexTangent.w);
    leaning = vec4(lean, mirror);
    float clearness = clearnessAfter(distance);
    float aside = howFarAside(vec3(view[0].w, view[1].w, view[2].w), -toEye);
    light *= 1.0 - aside * min(2.5 * brightness, 0.95);   // dark areas are darkened less, so that they stay visible
    lit = toLinear(vertexTint.rgb) * (light * tint + vertexNormal.w * MOST_GLOW) * clearness;
    haze = (mix(fog, fogAbove, smoothstep(0.1, 0.4, -toEye.y)) * (1.0 - clearness) + halos(toEye, distance, 0.12)) * (1.0 - 0.5 * aside);
    gl_Position = view * vec4(position, 1.0);
}
