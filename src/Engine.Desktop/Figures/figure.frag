#version 330

in vec3 position;
in vec3 normal;
in vec3 bindPosition;   // position in the bind pose, so that the detail texture moves with the figure
in vec3 bindNormal;
in vec3 tint;
in float glow;
in vec4 material;       // gloss, kind of grain, its strength
in float lid;

out vec4 pixel;

uniform sampler2D grains;
uniform vec4 colour;        // tint of the whole figure, or colour of the outline
uniform vec2 outline;
uniform float dissolve;
uniform vec3 lidColour;

#include "light.glsl"

float grainAt(vec3 point, vec3 direction)
{
    int kind = int(material.y * 255.0 + 0.5);
    vec4 mask = vec4(kind == 0, kind == 1, kind == 2, kind == 3);
    vec2 fromSide = vec2(point.z, point.y + point.x * 0.5), fromFront = vec2(point.x, point.y + point.z * 0.5);
    float side = smoothstep(0.35, 0.65, abs(direction.x) / (abs(direction.x) + abs(direction.z) + 0.001));
    return dot(mix(texture(grains, fromFront / 24.0), texture(grains, fromSide / 24.0), side), mask);
}

// Bump mapping: tilts the normal by the slope of the height, which comes from screen-space derivatives.
vec3 bumpy(vec3 n, float height)
{
    vec3 right = dFdx(position), down = dFdy(position);
    vec3 a = cross(down, n), b = cross(n, right);
    float area = dot(right, a);
    vec3 slope = sign(area) * (dFdx(height) * a + dFdy(height) * b);
    return normalize(abs(area) * n - slope);
}

void main()
{
    if (outline.x > 0.0)
    {
        pixel = colour;
        return;
    }

    bool isLid = lid > 0.0;
    vec3 paint = isLid ? lidColour : tint;
    float gloss = isLid ? 0.15 : material.x, shine = isLid ? 0.0 : glow;
    float grain = grainAt(bindPosition, bindNormal) - 0.5, strength = material.z;

    vec3 base = toLinear(paint * colour.rgb) * (1.0 + grain * strength * 1.6);
    vec3 flatNormal = normalize(normal);
    vec3 n = bumpy(flatNormal, grain * strength * 0.012);

    float intact = 1.0;
    if (dissolve > 0.0)
    {
        float remaining = texture(grains, bindPosition.xy / 60.0 + bindPosition.z / 90.0).a * 0.8 + 0.1 - dissolve;
        if (remaining < 0.0)
            discard;   // after bumpy, because derivatives are undefined beside discarded pixels
        intact = smoothstep(0.0, 0.08, remaining);
    }

    vec3 toEye = eye - position;
    float distance = length(toEye);
    toEye /= distance;

    if (gloss >= 0.75 && shine == 0.0)   // metal reflects a bright sky above a dark ground
        base *= mix(0.5, 1.5, smoothstep(-0.55, 0.75, reflect(-toEye, n).y));

    vec3 lit = base * (mix(ground, sky, n.y * 0.5 + 0.5) + sunColour * max(dot(n, sunDirection), 0.0));
    for (int i = 0; i < lightCount; i++)
        lit += lightFrom(i, position, base, gloss, n, flatNormal, toEye);
    float grazing = 1.0 - max(dot(n, toEye), 0.0);
    lit += sky * (grazing * grazing * grazing * (0.35 + gloss));
    float heat = 1.0 + 2.4 * grain * strength;   // embers glow in their cracks
    lit += toLinear(paint * colour.rgb) * (shine * 3.2 * heat * heat * heat);
    lit = mix(vec3(2.4, 0.7, 0.12), lit, intact);

    pixel = vec4(applyFog(lit, toEye, distance), 1.0);
}
