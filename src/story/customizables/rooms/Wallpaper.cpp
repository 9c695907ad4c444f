#include "Wallpaper.h"

namespace {
const char* const paperCode = R"(
uniform sampler2DArray paper;
in vec2 paperAt;
vec4 Shade(vec4 c) {
    vec3 paint = textureGrad(paper, vec3(fract(paperAt), 0), dFdx(paperAt), dFdy(paperAt)).rgb;
    return vec4(c.rgb * paint, c.a);
}
)";

// Walls face the camera, and textures begin with their top row, so only y is negated.
const char* const paperVertexCode = R"(
uniform vec4 paper_ST;
out vec2 paperAt;
void ShadePoint() { paperAt = vec2(place.x, -place.y) * paper_ST.xy + paper_ST.zw; }
)";
}  // namespace

void Wallpaper::AddShaders() { AddShader(shader, paperCode, ShaderKind::Blended, paperVertexCode); }

void Wallpaper::Draw(DrawList& list) {
    const auto* const paper = material ? material->Find("paper") : nullptr;
    if (paper && paper->texture) Sprite::Draw(list);
}
