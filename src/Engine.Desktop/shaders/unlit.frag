in vec3 albedo;
in vec4 material;
in vec2 pictureAt;
uniform sampler2D _MainTex;
uniform vec4 _Color;
out vec4 fragment;

void main() {
    vec4 picture = texture(_MainTex, pictureAt);                          // colours multiplied by their alpha
    vec3 c = sqrt(albedo) * _Color.rgb * picture.rgb / max(picture.a, 0.001);
    fragment = vec4(mix(vec3(dot(c, vec3(0.3, 0.55, 0.15))), c, _Saturation.x), material.w * _Color.a * picture.a);
}
