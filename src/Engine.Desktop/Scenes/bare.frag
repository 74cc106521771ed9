#version 330

in vec2 spot;
in vec4 tint;

uniform sampler2D relief;

out vec4 pixel;

void main()
{
    pixel = vec4(texture(relief, spot).rgb * tint.rgb, 1.0);
}
