in vec2 uv;
uniform sampler2D source;
out vec4 fragment;
void main() { fragment = texture(source, uv); }
