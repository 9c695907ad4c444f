#include "DesaturatedImage.h"

// The grey is a little warm, like the paper around it.
void DesaturatedImage::AddShaders() {
    AddShader("Desaturate", R"(
uniform float _Desaturate;
vec4 Shade(vec4 c) {
    float light = dot(c.rgb, vec3(0.3, 0.59, 0.11));
    return vec4(mix(c.rgb, min(light * vec3(1.02, 0.94, 0.93), vec3(c.a)), _Desaturate), c.a);
})");
}

void DesaturatedImage::DrawContent(DrawList& list) {
    const bool isColourful = material_.Get(DesaturateProperty) == ShaderValue();
    list.SetMaterial(isColourful ? nullptr : &material_);
    TextureImage::DrawContent(list);
    list.SetMaterial(nullptr);
}
