#version 330

in vec2 spot;
in vec3 before;
in float clearness;

out vec4 pixel;

uniform sampler2D painting;

void main()
{
    pixel = vec4(texture(painting, spot).rgb * clearness + before, 1.0);
}
