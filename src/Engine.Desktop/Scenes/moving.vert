#version 330

// Movable objects, which get their light from probes.

#include "corner.glsl"

uniform mat4 place;
uniform vec3 tint;
uniform vec3 sides[6];          // light probe: light from the right, left, above, below, south and north

vec3 lightAround(vec3 n, out vec3 from)
{
    vec3 share = n * n;
    vec3 x = n.x > 0.0 ? sides[0] : sides[1], y = n.y > 0.0 ? sides[2] : sides[3], z = n.z > 0.0 ? sides[4] : sides[5];
    const vec3 BRIGHT = vec3(0.3, 0.55, 0.15);
    from = vec3(dot(sides[0] - sides[1], BRIGHT), dot(sides[2] - sides[3], BRIGHT), dot(sides[4] - sides[5], BRIGHT));
    from /= length(from) + 0.02;
    return x * share.x + y * share.y + z * share.z;
}

void main()
{
    vec3 from, n = mat3(place) * vertexNormal.xyz, light = lightAround(normalize(n), from);
    shade((place * vec4(vertexPlace, 1.0)).xyz, n, mat3(place) * vertexTangent.xyz, light, from, tint);
}
