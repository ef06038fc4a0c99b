in vec2 uv;
uniform sampler2D source;
uniform float share;          // of what is there already it covers so much
out vec4 fragment;
void main() { fragment = vec4(texture(source, uv).rgb, share); }
