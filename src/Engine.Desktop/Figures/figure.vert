#version 330

const int MAX_BONES = 40;

layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec4 vertexNormal;      // normal, and how loosely cloth hangs here
layout(location = 2) in vec4 vertexColour;
layout(location = 3) in vec4 vertexMaterial;
layout(location = 4) in vec4 bones;
layout(location = 5) in vec4 weights;

uniform vec4 rows[MAX_BONES * 3];   // skinning matrices, three rows for each bone
uniform mat4 view;
uniform vec2 lids;                   // heights down to which the lids cover the right and the left eye
uniform vec2 fall;                   // x and z of the direction in which loose cloth falls; 0 while the figure is upright
uniform vec2 outline;                // outline width in normalized device coordinates

out vec3 position;
out vec3 normal;
out vec3 bindPosition;
out vec3 bindNormal;
out vec3 tint;
out float glow;
out vec4 material;
out float lid;          // above 0 where a lid covers the eye

// The skirt of a lying figure would keep the shape of a bell. It sinks onto the legs instead, and between them.
void drape(float looseness, inout vec3 localPosition, inout vec3 localNormal)
{
    float above = -dot(localPosition.xz, fall);
    float legs = 1.0 - smoothstep(2.0, 6.5, abs(abs(localPosition.x) - 8.0));
    localPosition.xz += fall * above * looseness * (above > 0.0 ? mix(0.92, 0.7, legs) : 0.35);   // from 1 on, cloth would turn inside out
    localPosition.x *= 1.0 + 0.16 * looseness * dot(fall, fall);
    localNormal.xz += fall * dot(localNormal.xz, fall) * looseness * 1.6;
}

void main()
{
    vec3 localPosition = vertexPosition, localNormal = vertexNormal.xyz;
    if (vertexNormal.w > 0.0)
        drape(vertexNormal.w, localPosition, localNormal);
    vec4 x = vec4(0), y = vec4(0), z = vec4(0);
    for (int i = 0; i < 4; i++)
    {
        int first = int(bones[i]) * 3;
        x += rows[first] * weights[i];
        y += rows[first + 1] * weights[i];
        z += rows[first + 2] * weights[i];
    }
    lid = vertexMaterial.w - (vertexPosition.x > 0.0 ? lids.x : lids.y);
    if (lid > 0.0)
        localNormal = vec3(0, vertexMaterial.w * 3.0 - 1.5, 1);   // a lid is smoother than the eye below
    position = vec3(dot(x, vec4(localPosition, 1.0)), dot(y, vec4(localPosition, 1.0)), dot(z, vec4(localPosition, 1.0)));
    normal = normalize(vec3(dot(x.xyz, localNormal), dot(y.xyz, localNormal), dot(z.xyz, localNormal)));
    bindPosition = vertexPosition;
    bindNormal = vertexNormal.xyz;
    tint = vertexColour.rgb;
    glow = vertexColour.a;
    material = vertexMaterial;
    gl_Position = view * vec4(position, 1.0);
    if (outline.x > 0.0)
        gl_Position.xy += normalize((view * vec4(normal, 0.0)).xy + vec2(1e-5)) * outline * gl_Position.w;
}
