in vec3 albedo;
in vec4 material;
in vec2 pictureAt;
uniform sampler2D _MainTex;
uniform vec4 _Color;
out vec4 fragment;

void main() {
    vec4 picture = texture(_MainTex, pictureAt);                          // colours multiplied by their alpha
    vec3 c = sqrt(albedo) * _Color.rgb * picture.rgb / max(picture.a, 0.001);
    fragment = vec4(saturate(c, 1.0), material.w * _Color.a * picture.a);
}
