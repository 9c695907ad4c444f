#include "BlurMirrors.h"

#include "engine/draw/material.h"
#include "engine/draw/renderer.h"
#include "engine/draw/texture.h"

#include <string>

void BlurRenderer::AddShaders() {
    const auto code = [](const char* way) {
        return std::string(R"(
uniform float blurOffset;
vec4 Shade(vec4 c) {
    vec2 step = )") +
               way + R"( * max(blurOffset, 1.) / vec2(textureSize(picture, 0).xy);
    vec4 sum = c * .2;
    for (int i = 1; i <= 4; ++i)
        sum += (texture(picture, uv + vec3(step * float(i), 0)) +
                texture(picture, uv - vec3(step * float(i), 0))) * .1;
    return sum;
}
)";
    };
    AddShader(across, code("vec2(1, 0)"));
    AddShader(down, code("vec2(0, 1)"));
}

void BlurRenderer::PostRender(IDeviceTier&, Camera&, const Target& picture) {
    if (!Enabled) return;
    Renderer* const renderer = Renderer::Current();
    if (!renderer) return;
    static const Material first = [] {
        Material material(across);
        material.Set("blurOffset", 4.0f);
        return material;
    }();
    static const Material second = [] {
        Material material(down);
        material.Set("blurOffset", 4.0f);
        return material;
    }();
    const TemporaryTarget aside = TakeTarget(picture.Width(), picture.Height());
    renderer->Copy(picture, *aside, &first);
    renderer->Copy(*aside, picture, &second);
}
