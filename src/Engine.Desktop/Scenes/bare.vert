#version 330

layout(location = 0) in vec3 vertexPlace;
layout(location = 3) in vec2 vertexSpot;
layout(location = 4) in vec4 vertexTint;

uniform mat4 view;

out vec2 spot;
out vec4 tint;

void main()
{
    spot = vertexSpot;
    tint = vertexTint;
    gl_Position = view * vec4(vertexPlace, 1.0);
}
