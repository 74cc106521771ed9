#version 330

const int MOST_LIMBS = 40;

layout(location = 0) in vec3 place;
layout(location = 1) in vec4 vertexFacing;      // normal, and how loosely cloth hangs here
layout(location = 2) in vec4 vertexColour;
layout(location = 3) in vec4 vertexMaterial;
layout(location = 4) in vec4 limbs;
layout(location = 5) in vec4 shares;

uniform vec4 rows[MOST_LIMBS * 3];   // skinning matrices, three rows for each limb
uniform mat4 view;
uniform vec2 lids;                   // heights down to which the lids cover the right and the left eye
uniform vec2 fall;                   // x and z of the direction in which loose cloth falls; 0 while the figure is upright
uniform vec2 outline;                // outline width in normalized device coordinates

out vec3 position;
out vec3 normal;
out vec3 shapedPlace;
out vec3 shapedNormal;
out vec3 tint;
out float glow;
out vec4 material;
out float lid;          // above 0 where a lid covers the eye

// The skirt of a lying figure would keep the shape of a bell. It sinks onto the legs instead, and between them.
void drape(float looseness, inout vec3 at, inout vec3 facing)
{
    float above = -dot(at.xz, fall);
    float legs = 1.0 - smoothstep(2.0, 6.5, abs(abs(at.x) - 8.0));
    at.xz += fall * above * looseness * (above > 0.0 ? mix(1.25, 0.7, legs) : 0.35);
    at.x *= 1.0 + 0.16 * looseness * dot(fall, fall);
    facing.xz += fall * dot(facing.xz, fall) * looseness * 1.6;
}

void main()
{
    vec3 from = place, facing = vertexFacing.xyz;
    if (vertexFacing.w > 0.0)
        drape(vertexFacing.w, from, facing);
    vec4 x = vec4(0), y = vec4(0), z = vec4(0);
    for (int i = 0; i < 4; i++)
    {
        int first = int(limbs[i]) * 3;
        x += rows[first] * shares[i];
        y += rows[first + 1] * shares[i];
        z += rows[first + 2] * shares[i];
    }
    lid = vertexMaterial.w - (place.x > 0.0 ? lids.x : lids.y);
    if (lid > 0.0)
        facing = vec3(0, vertexMaterial.w * 3.0 - 1.5, 1);   // a lid is smoother than the eye below
    position = vec3(dot(x, vec4(from, 1.0)), dot(y, vec4(from, 1.0)), dot(z, vec4(from, 1.0)));
    normal = normalize(vec3(dot(x.xyz, facing), dot(y.xyz, facing), dot(z.xyz, facing)));
    shapedPlace = place;
    shapedNormal = vertexFacing.xyz;
    tint = vertexColour.rgb;
    glow = vertexColour.a;
    material = vertexMaterial;
    gl_Position = view * vec4(position, 1.0);
    if (outline.x > 0.0)
        gl_Position.xy += normalize((view * vec4(normal, 0.0)).xy + vec2(1e-5)) * outline * gl_Position.w;
}
