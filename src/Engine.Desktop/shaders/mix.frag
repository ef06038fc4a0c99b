in vec2 uv;
uniform sampler2D source;
uniform sampler2D before;
uniform float share;          // weight of the source
out vec4 fragment;
void main() { fragment = mix(texture(before, uv), texture(source, uv), share); }
