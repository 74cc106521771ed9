#version 330

layout(location = 0) in vec3 vertexPosition;  // position on the screen, from -1 to 1
layout(location = 3) in vec2 vertexTexCoord;  // the same from 0 to 1

#include "light.glsl"

uniform vec3 forward;           // from the camera to the middle of the view, and from there to its edges
uniform vec3 right;
uniform vec3 up;
uniform vec2 centre;            // of the view, in degrees: clockwise from north, and up from the horizon
uniform vec2 size;
uniform vec2 elevations;        // lowest and highest point of the sky texture, in degrees above the horizon
uniform vec3 horizon;
uniform vec3 zenith;

out vec2 texCoord;
out vec3 fogLight;              // fog and lamp glow in front of the sky, in screen colours
out float visibility;           // how much of the sky texture remains visible

const float HAZE_FROM = 15.0, HAZE_FULL = 5.0;

void main()
{
    vec2 degrees = centre + (vertexTexCoord - 0.5) * size;
    texCoord = vec2(degrees.x / 360.0, (elevations.y - degrees.y) / (elevations.y - elevations.x));
    visibility = clamp((degrees.y - HAZE_FULL) / (HAZE_FROM - HAZE_FULL), 0.0, 1.0);

    vec3 direction = normalize(forward + right * vertexPosition.x + up * vertexPosition.y);
    vec3 glow = halos(-direction, 120.0, 0.12, 0.0) * (1.0 - 0.6 * smoothstep(12.0, 42.0, degrees.y));
    vec3 skyColour = mix(horizon, zenith, smoothstep(0.0, 38.0, degrees.y)), light = skyColour * skyColour * 0.6;
    float brightness = 1.0 - 0.5 * vignette(normalize(forward), direction);   // same vignette as for the fog
    fogLight = mix(toScreen((fog + glow) * brightness), toScreen((light + glow) * brightness) - toScreen(light * brightness), visibility);
    visibility *= sqrt(brightness);
    gl_Position = vec4(vertexPosition.xy, 1.0, 1.0);
}
