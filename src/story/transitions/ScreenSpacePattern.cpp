#include "ScreenSpacePattern.h"

#include "engine/canvas/shader_image.h"
#include "engine/draw/cameras/camera.h"
#include "engine/draw/cameras/mesh_view.h"
#include "engine/draw/cameras/sprite.h"
#include "engine/draw/picture.h"
#include "engine/draw/renderer.h"
#include "engine/draw/texture.h"
#include "engine/node/node.h"
#include "engine/node/templates.h"
#include "foundation/time/clock.h"

#include <cmath>

// Three kinds of patches take turns in each row and column. Stitches run along both sides of seams.
void ScreenSpacePatternGraphic::AddShaders() {
    AddShader("ScreenSpacePattern", R"(
uniform sampler2DArray _Texture1, _Texture2, _Texture3, _Vignette;
uniform vec4 _VignetteColor, _TileRate;
uniform vec2 _MainTexOffset;
uniform float _AnimationSpeed, _Time;

float Stitches(vec2 inPatch, float soft) {
    vec2 toEdge = 0.5 - abs(inPatch - 0.5);
    float away = min(toEdge.x, toEdge.y);
    float along = toEdge.x < toEdge.y ? inPatch.y : inPatch.x;
    float dash = abs(fract(along * 7) - 0.5);
    float outside = smoothstep(-soft, soft, abs(away - 0.075) - 0.011);
    return (1 - outside) * (1 - smoothstep(-soft * 7, soft * 7, dash - 0.3));
}

vec4 Shade(vec4 c) {
    vec2 place = uv.xy * _TileRate.xy + 3 * _MainTexOffset + vec2(0, _Time * _AnimationSpeed);
    vec2 patchNumber = floor(place), inPatch = place - patchNumber;
    float soft = fwidth(uv.x * _TileRate.x);
    float kind = mod(patchNumber.x + 2 * patchNumber.y, 3);
    vec4 cloth = kind < 0.5 ? textureLod(_Texture1, vec3(inPatch, 0), 0)
               : kind < 1.5 ? textureLod(_Texture2, vec3(inPatch, 0), 0)
                            : textureLod(_Texture3, vec3(inPatch, 0), 0);
    vec2 toEdge = 0.5 - abs(inPatch - 0.5);
    float pillow = smoothstep(0, 0.16, min(toEdge.x, toEdge.y));
    cloth.rgb *= mix(0.72, 1, pillow);
    cloth.rgb = mix(cloth.rgb, vec3(1, 0.98, 0.94), 0.9 * Stitches(inPatch, soft));
    float veil = texture(_Vignette, vec3(uv.xy, 0)).a * _VignetteColor.a;
    cloth.rgb = mix(cloth.rgb, _VignetteColor.rgb, veil);
    return vec4(cloth.rgb, 1) * c;
})");
}

// ---------------------------------------------------------------- the pattern
void ScreenSpacePattern::Members(MemberList& m) {
    m("Texture1", Texture1);
    m("Texture2", Texture2);
    m("Texture3", Texture3);
    m("Vignette", Vignette);
    m("VignetteColor", VignetteColor);
    m("AnimationSpeed", AnimationSpeed);
    m("TileRate", TileRate);
}

// Draws a picture into a texture of its own. Shaders can't read single pictures of an atlas.
static SharedTexture CopyToTexture(const Picture& picture) {
    const auto texture = std::make_shared<Target>(int(picture.size.x), int(picture.size.y));
    Renderer* const renderer = Renderer::Current();
    if (!renderer) return texture;
    DrawList list;
    list.Start({{}, Projection::Orthographic(2, 2, -1, 1), {0, 0, picture.size.x, picture.size.y}});
    DrawPicture(list, picture, {-1, -1, 2, 2});
    renderer->Draw(list, texture.get());
    return texture;
}

void ScreenSpacePattern::ApplyToMaterial(Material& material) const {
    const auto set = [&material](const char* name, const Picture* picture) {
        if (picture) material.Set(name, CopyToTexture(*picture));
    };
    set("_Vignette", Vignette);
    set("_Texture1", Texture1);
    set("_Texture2", Texture2);
    set("_Texture3", Texture3);
    material.Set("_AnimationSpeed", AnimationSpeed);
    material.Set("_VignetteColor", VignetteColor);
    material.Set("_TileRate", Vector2(TileRate, TileRate * screenSize.y / screenSize.x));
}

// ---------------------------------------------------------------- showing it
static SharedMaterial* FindMaterialToModify(Node& node) {
    Sprite* const sprite = node.Find<Sprite>();
    if (sprite && sprite->material) return &sprite->material;
    MeshView* const mesh = node.Find<MeshView>();
    if (mesh && mesh->material) return &mesh->material;
    ShaderImage* const image = node.Find<ShaderImage>();
    return image && image->material ? &image->material : nullptr;
}

void ScreenSpacePatternGraphic::ApplyPattern(const ScreenSpacePattern& pattern) {
    SharedMaterial* const shown = FindMaterialToModify(Owner());
    if (!shown) return;
    material_ = std::make_shared<Material>(**shown);
    pattern.ApplyToMaterial(*material_);
    *shown = material_;
}

void ScreenSpacePatternGraphic::OnUpdate() {
    time_ += frameClock.step;
    if (material_) material_->Set("_Time", time_);
}

void ScreenSpacePatternGraphicHandler::InitializeComponent(ScreenSpacePatternGraphic& component) {
    constexpr auto path = ScreenSpacePatternDatabase::path;
    if (const auto* const database =
            Templates::Current().FindData<ScreenSpacePatternDatabase>(path))
        component.ApplyPattern(database->DefaultPattern);
}

// ---------------------------------------------------------------- scrolling
void BackgroundScroller::OnUpdate() {
    if (!material_) {
        if (SharedMaterial* const shown = FindMaterialToModify(Owner())) material_ = *shown;
        return;
    }
    const auto wrapped = [](float value) {
        return value > 1 || value < -1 ? value - truncf(value) : value;
    };
    offset_ = offset_ + speed_ * frameClock.step;
    offset_ = {wrapped(offset_.x), wrapped(offset_.y)};
    material_->Set("_MainTexOffset", offset_);
}
