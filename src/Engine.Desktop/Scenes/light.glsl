// Light and fog for all shaders, which use it with #include "light.glsl"

uniform vec3 eye;

uniform int lightCount;
uniform vec4 lightPositions[5];  // w is the range
uniform vec3 lightColours[5];

uniform int haloCount;
uniform vec4 haloPositions[8];  // w is the strength
uniform vec3 haloColours[8];

uniform vec3 sky;
uniform vec3 ground;
uniform vec3 fog;
uniform float fogDensity;
uniform vec3 sunDirection;
uniform vec3 sunColour;

// Attenuation of a lamp for the squared distance.
float strengthAt(float squared, float range)
{
    float ratio = squared / (range * range);
    float window = max(1.0 - ratio * ratio, 0.0);
    return window * window / (1.0 + 0.175 * squared);
}

// Light that one lamp adds to a surface at this position.
vec3 lightFrom(int i, vec3 position, vec3 base, float gloss, vec3 n, vec3 flatNormal, vec3 toEye)
{
    vec3 toLight = lightPositions[i].xyz - position;
    float squared = dot(toLight, toLight);
    toLight *= inversesqrt(squared);

    float strength = strengthAt(squared, lightPositions[i].w);
    float diffuse = max(dot(n, toLight) * 0.85 + 0.15, 0.0);
    float mirror = exp((8.0 + gloss * 70.0) * (dot(n, normalize(toLight + toEye)) - 1.0));   // as pow, but faster
    float shine = mirror * gloss * 1.6 * max(dot(flatNormal, toLight), 0.0);
    vec3 shineColour = gloss >= 0.75 ? base * 3.0 : vec3(0.25);   // metal reflects in its own colour
    return lightColours[i] * strength * (base * diffuse + shine * shineColour);
}

// Fast approximation of atan, exact enough for a soft glow.
float angle(float slope)
{
    return slope * inversesqrt(1.0 + 0.43 * slope * slope);
}

// Glow of a light in the fog between the camera and this point. It doesn't get brighter within a distance from the light, whose square is minSquared,
// nor within an angle from it, in radians as seen from the camera.
vec3 haloOf(int i, vec3 toEye, float distance, float minSquared, float minAngle)
{
    vec3 toLight = haloPositions[i].xyz - eye;
    float along = dot(toLight, -toEye);
    float minDistance = along * minAngle;
    float near = inversesqrt(max(dot(toLight, toLight) - along * along, max(minSquared, minDistance * minDistance)));
    return haloColours[i] * (haloPositions[i].w * near * (angle((distance - along) * near) + angle(along * near)));
}

vec3 halos(vec3 toEye, float distance, float minSquared, float minAngle)
{
    vec3 sum = vec3(0.0);
    for (int i = 0; i < haloCount; i++)
        sum += haloOf(i, toEye, distance, minSquared, minAngle);
    return sum;
}

#include "screen.glsl"

// Fraction of light that passes through the fog over this distance.
float transmittance(float distance)
{
    float opticalDepth = distance * fogDensity;
    return exp2(-1.44 * opticalDepth * sqrt(sqrt(opticalDepth * sqrt(opticalDepth))));   // as exp(-pow(opticalDepth, 1.375)), but faster
}

// Final colour of a pixel, with the fog in front of it and the glow of lamps in the fog.
vec3 applyFog(vec3 colour, vec3 toEye, float distance)
{
    return toScreen(mix(fog, colour, transmittance(distance)) + halos(toEye, distance, 0.0004, 0.0));
}

// Vignette: darkness towards the edges of the view, up to 0.5.
float vignette(vec3 forward, vec3 direction)
{
    return min(1.15 * dot(forward, forward - direction), 0.5);
}

// Fast approximation of pow(colour, 2.2).
vec3 toLinear(vec3 colour)
{
    return colour * colour * ((0.95 - 0.43 * colour) * colour + 0.48);
}
