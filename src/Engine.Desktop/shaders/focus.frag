in vec2 uv;
uniform sampler2D source;     // the blurred picture
uniform sampler2D depth;
uniform vec4 sharp;           // the blur decreases between the first two depths, and increases between the others
out vec4 fragment;

void main() {
    float here = texture(depth, uv).r;
    float blur = max(1.0 - smoothstep(sharp.x, sharp.y, here), smoothstep(sharp.z, sharp.w, here));
    fragment = vec4(texture(source, uv).rgb, blur);
}
