#version 330

const int MOST_LIMBS = 40;

layout(location = 0) in vec3 place;
layout(location = 1) in vec3 vertexNormal;
layout(location = 2) in vec4 vertexColour;
layout(location = 3) in vec4 vertexMaterial;
layout(location = 4) in vec4 limbs;
layout(location = 5) in vec4 shares;

uniform vec4 rows[MOST_LIMBS * 3];   // skinning matrices, three rows for each limb
uniform mat4 view;
uniform vec2 lids;                   // heights down to which the lids cover the right and the left eye
uniform vec2 outline;                // outline width in normalized device coordinates

out vec3 position;
out vec3 normal;
out vec3 shapedPlace;
out vec3 shapedNormal;
out vec3 tint;
out float glow;
out vec4 material;
out float lid;          // above 0 where a lid covers the eye

void main()
{
    vec4 x = vec4(0), y = vec4(0), z = vec4(0);
    for (int i = 0; i < 4; i++)
    {
        int first = int(limbs[i]) * 3;
        x += rows[first] * shares[i];
        y += rows[first + 1] * shares[i];
        z += rows[first + 2] * shares[i];
    }
    vec4 from = vec4(place, 1.0);
    lid = vertexMaterial.w - (place.x > 0.0 ? lids.x : lids.y);
    vec3 facing = lid > 0.0 ? vec3(0, vertexMaterial.w * 3.0 - 1.5, 1) : vertexNormal;   // a lid is smoother than the eye below
    position = vec3(dot(x, from), dot(y, from), dot(z, from));
    normal = normalize(vec3(dot(x.xyz, facing), dot(y.xyz, facing), dot(z.xyz, facing)));
    shapedPlace = place;
    shapedNormal = vertexNormal;
    tint = vertexColour.rgb;
    glow = vertexColour.a;
    material = vertexMaterial;
    gl_Position = view * vec4(position, 1.0);
    if (outline.x > 0.0)
        gl_Position.xy += normalize((view * vec4(normal, 0.0)).xy + vec2(1e-5)) * outline * gl_Position.w;
}
