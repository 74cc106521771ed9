#version 330

// Movable objects, which get their light from probes.

#include "vertex.glsl"

uniform mat4 transform;
uniform vec3 tint;
uniform vec3 sides[6];          // light probe: light from the right, left, above, below, south and north

vec3 lightAround(vec3 n, out vec3 direction)
{
    vec3 weight = n * n;
    vec3 x = n.x > 0.0 ? sides[0] : sides[1], y = n.y > 0.0 ? sides[2] : sides[3], z = n.z > 0.0 ? sides[4] : sides[5];
    const vec3 BRIGHT = vec3(0.3, 0.55, 0.15);
    direction = vec3(dot(sides[0] - sides[1], BRIGHT), dot(sides[2] - sides[3], BRIGHT), dot(sides[4] - sides[5], BRIGHT));
    direction /= length(direction) + 0.02;
    return x * weight.x + y * weight.y + z * weight.z;
}

void main()
{
    vec3 direction, n = mat3(transform) * vertexNormal.xyz, light = lightAround(normalize(n), direction);
    shade((transform * vec4(vertexPosition, 1.0)).xyz, n, mat3(transform) * vertexTangent.xyz, light, direction, tint);
}
