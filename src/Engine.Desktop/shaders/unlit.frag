in vec3 worldPosition;
in vec3 worldNormal;
in vec3 albedo;
in vec4 material;
uniform vec4 _Color;
out vec4 fragment;

void main() {
    vec3 c = sqrt(albedo) * _Color.rgb;
    fragment = vec4(mix(vec3(dot(c, vec3(0.3, 0.55, 0.15))), c, _Saturation.x), material.w * _Color.a);
}
