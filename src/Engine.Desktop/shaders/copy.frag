in vec2 uv;
uniform sampler2D source;
uniform float share;          // opacity: how much of the existing picture is covered
out vec4 fragment;
void main() { fragment = vec4(texture(source, uv).rgb, share); }
