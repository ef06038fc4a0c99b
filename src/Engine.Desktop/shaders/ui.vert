layout(location = 0) in vec2 position;   // window pixels from the lower left corner
layout(location = 1) in vec2 uv;
layout(location = 2) in vec2 at;         // pixels from the box's middle
layout(location = 3) in vec4 color;      // bytes, 0 to 1
layout(location = 4) in vec2 kind;       // shape and look: bytes as they are
layout(location = 5) in float amount;    // an unsigned short as it is
layout(location = 6) in vec4 box;        // half width, half height, corner, softness: unsigned shorts, sixteenths of a pixel

uniform vec2 screen;
out vec2 textureAt;
out vec2 boxAt;
out vec4 ink;
flat out vec3 form;
flat out vec4 frame;

void main() {
    textureAt = uv;
    boxAt = at;
    ink = color;
    form = vec3(kind, amount);
    frame = box / 16.0;
    gl_Position = vec4(position / screen * 2.0 - 1.0, 0.0, 1.0);
}
