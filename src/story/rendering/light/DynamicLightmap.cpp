/*
 * Draws one lightmap into a target texture: first the base, then the shade of each change, then
 * the light of those that are lights. AddChange, RemoveChange and a change's AlphaChanged only
 * mark the lightmap as dirty, and the next Render draws it once for all of them. Render may switch
 * to the other target, so RenderTexture must be asked again afterwards. AddShaders registers the
 * shaders that the drawing uses.
 */
#include "DynamicLightmap.h"

#include "engine/draw/renderer.h"
#include "engine/draw/texture.h"
#include "foundation/time/clock.h"

#include <algorithm>

namespace {
// Half white leaves a surface as light as it's painted, because engine/draw/shaders.cpp multiplies
// lightmaps by 255 / 128. Shade is plum, as everywhere in town.
const char* const clearCode = R"(
vec4 Shade(vec4 c) { return vec4(mix(vec3(0.42, 0.27, 0.38), vec3(1), c.g) * (128.0 / 255.0), 1); }
)";

// Alpha is how much of the change is visible.
const char* const shadowCode = R"(
vec4 Shade(vec4 c) {
    return vec4(mix(vec3(0.42, 0.27, 0.38), vec3(1), 1 - c.a + c.g) * (128.0 / 255.0), 1);
}
)";

// Alpha 0 adds the colour to what is there instead of covering it. Full red adds the whole warm
// tint, and no red adds nothing.
const char* const lightCode = R"(
vec4 Shade(vec4 c) { return vec4(vec3(0.36, 0.27, 0.13) * c.r, 0); }
)";

constexpr int defaultSize = 512;
const Rect whole{-1, -1, 2, 2};
}  // namespace

void DynamicLightmap::AddShaders() {
    AddShader(clear, clearCode);
    AddShader(shadowBlend, shadowCode, ShaderKind::Darkest);
    AddShader(lightBlend, lightCode);
}

std::optional<DynamicLightmapRenderer> DynamicLightmapRendererFactory::Create(
    LightmappedRenderer& lightmappedRenderer,
    const std::vector<LightmappedRenderer>& staticRenderers) const {
    // A negative index becomes a huge number here, so one comparison rejects both ends.
    const auto index = std::size_t(lightmappedRenderer.referenceIndex);
    if (index >= staticRenderers.size() || !staticRenderers[index].meshRenderer) return {};
    return DynamicLightmapRenderer{&lightmappedRenderer};
}

DynamicLightmap::DynamicLightmap(SharedTexture baseTexture,
                                 const std::vector<LightmappedRenderer>& staticRenderers,
                                 const IDynamicLightmapRendererFactory& rendererFactory)
    : baseTexture_(std::move(baseTexture)),
      staticRenderers_(staticRenderers),
      rendererFactory_(rendererFactory) {
    // Makes the first target now, so that RenderTexture isn't null before the first Render.
    EnsureTexture();
}

void DynamicLightmap::EnsureTexture() {
    auto& target = targets_[currentTarget_];
    if (target) return;
    target = baseTexture_ ? std::make_shared<Target>(baseTexture_->Width(), baseTexture_->Height())
                          : std::make_shared<Target>(defaultSize, defaultSize);
}

SharedTexture DynamicLightmap::RenderTexture() const { return targets_[currentTarget_]; }

// Keeps the address of dynamicRenderer, which must stay where it is until RemoveChange.
void DynamicLightmap::AddChange(LightmappedRenderer& dynamicRenderer) {
    if (const auto change = rendererFactory_.Create(dynamicRenderer, staticRenderers_))
        changes_.push_back(*change);
    dynamicRenderer.AlphaChanged = [this] { isDirty_ = true; };
    isDirty_ = true;
}

void DynamicLightmap::RemoveChange(LightmappedRenderer& dynamicRenderer) {
    std::erase_if(changes_,
                  [&](const auto& change) { return change.renderer == &dynamicRenderer; });
    dynamicRenderer.AlphaChanged = {};
    isDirty_ = true;
}

void DynamicLightmap::Render() {
    if (!isDirty_) return;
    isDirty_ = false;
    // A second drawing in frame 7 goes to the other target, and the first one in frame 8 stays
    // there.
    if (lastDrawnFrame_ == frameClock.frame) currentTarget_ = 1 - currentTarget_;
    lastDrawnFrame_ = frameClock.frame;
    EnsureTexture();
    ++timesDrawn_;
    if (Renderer::Current()) DrawChanges();
}

void DynamicLightmap::DrawChanges() const {
    static const Material clearing(clear), shading(shadowBlend), lighting(lightBlend);
    const Target& target = *targets_[currentTarget_];
    DrawList list;
    list.Start({{},
                Projection::Orthographic(2, 2, -1, 1),
                {0, 0, float(target.Width()), float(target.Height())}});
    const auto draw = [&](const SharedTexture& texture, const LightmappedRenderer& change) {
        // The quad covers the whole lightmap. Its texture rectangle takes the offset first, then
        // the scale.
        const ShaderValue& at = change.lightmapScaleOffset;
        if (texture)
            list.Quad(whole, *texture, {1, 1, 1, change.Alpha()}, {at.z, at.w, at.x, at.y});
    };
    list.SetMaterial(&clearing);
    if (baseTexture_) list.Quad(whole, *baseTexture_);
    // Shade comes before light, because keeping the darker value would take away light that was
    // already added.
    list.SetMaterial(&shading);
    // Lights pass through here too: this shader reads their green and alpha, the next one their
    // red.
    for (const auto& change : changes_) draw(change.renderer->atlas, *change.renderer);
    list.SetMaterial(&lighting);
    for (const auto& change : changes_)
        if (change.renderer->isLight) draw(change.renderer->atlas, *change.renderer);
    Renderer::Current()->Draw(list, &target);
}

void DynamicLightmap::RecreateAssets() {
    Destroy();
    EnsureTexture();
    // The new target has no picture yet, so the next Render must draw it.
    isDirty_ = true;
}

void DynamicLightmap::Destroy() {
    for (auto& target : targets_) target.reset();
}
