#version 330

layout(location = 0) in vec3 vertexPosition;
layout(location = 3) in vec2 vertexTexCoord;
layout(location = 4) in vec4 vertexColour;

uniform mat4 view;

out vec2 texCoord;
out vec4 tint;

void main()
{
    texCoord = vertexTexCoord;
    tint = vertexColour;
    gl_Position = view * vec4(vertexPosition, 1.0);
}
