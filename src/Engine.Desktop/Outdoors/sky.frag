#version 330

in vec2 texCoord;
in vec3 fogLight;
in float visibility;

out vec4 pixel;

uniform sampler2D painting;

void main()
{
    pixel = vec4(texture(painting, texCoord).rgb * visibility + fogLight, 1.0);
}
