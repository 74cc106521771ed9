#version 330

layout(location = 0) in vec3 vertexPlace;     // position on the screen, from -1 to 1
layout(location = 3) in vec2 vertexSpot;      // the same from 0 to 1

#include "light.glsl"

uniform vec3 ahead;             // from the camera to the middle of the view, and from there to its edges
uniform vec3 right;
uniform vec3 above;
uniform vec2 middle;            // of the view, in degrees: clockwise from north, and up from the horizon
uniform vec2 size;
uniform vec2 ends;              // lowest and highest point of the sky texture, in degrees above the horizon
uniform vec3 horizon;
uniform vec3 zenith;

out vec2 spot;
out vec3 before;                // fog and lamp glow in front of the sky, in screen colours
out float clearness;            // how much of the sky texture remains visible

const float HAZE_FROM = 15.0, HAZE_FULL = 5.0;

void main()
{
    vec2 degrees = middle + (vertexSpot - 0.5) * size;
    spot = vec2(degrees.x / 360.0, (ends.y - degrees.y) / (ends.y - ends.x));
    clearness = clamp((degrees.y - HAZE_FULL) / (HAZE_FROM - HAZE_FULL), 0.0, 1.0);

    vec3 way = normalize(ahead + right * vertexPlace.x + above * vertexPlace.y);
    vec3 glow = halos(-way, 120.0, 0.12) * (1.0 - 0.6 * smoothstep(12.0, 42.0, degrees.y));
    vec3 behind = mix(horizon, zenith, smoothstep(0.0, 38.0, degrees.y)), light = behind * behind * 0.6;
    float share = 1.0 - 0.5 * howFarAside(normalize(ahead), way);   // same vignette as for the fog
    before = mix(toScreen((fog + glow) * share), toScreen((light + glow) * share) - toScreen(light * share), clearness);
    clearness *= sqrt(share);
    gl_Position = vec4(vertexPlace.xy, 1.0, 1.0);
}
