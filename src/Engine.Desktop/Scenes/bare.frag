#version 330

in vec2 texCoord;
in vec4 tint;

uniform sampler2D relief;

out vec4 pixel;

void main()
{
    pixel = vec4(texture(relief, texCoord).rgb * tint.rgb, 1.0);
}
