#include "LayeredTexture.h"

#include "LayerPicture.h"
#include "engine/draw/draw_list.h"
#include "engine/draw/graphics_facts.h"
#include "engine/draw/picture.h"
#include "engine/draw/renderer.h"
#include "engine/images/bitmap.h"
#include "engine/node/node.h"
#include "foundation/collections/contains.h"
#include "foundation/values/rect.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {
constexpr const char* trimmedBlitShader = "Hidden/TextureLayerBlit";
constexpr const char* tiledDetailShader = "Hidden/TiledDetailTextureBlit";

int rebuildRequests = 0;

// Keeps the folds and seams of the base texture.
const char* const tiledDetailCode = R"(
uniform sampler2DArray _BaseLayer;
uniform vec2 _TileRate;
vec4 Shade(vec4 c) {
    vec4 detail = texture(picture, vec3(fract(uv.xy * _TileRate), 0));
    vec4 base = texture(_BaseLayer, vec3(uv.xy, 0));
    return vec4(base.rgb * (detail.rgb + 1 - detail.a), base.a);
}
)";
}  // namespace

void AddLayerShaders() {
    AddShader(trimmedBlitShader, "vec4 Shade(vec4 c) { return c; }");
    AddShader(tiledDetailShader, tiledDetailCode);
}

// ---------------------------------------------------------------- building the texture
void LayeredTextureBuilder::GenerateTextureFromLayers(const Target& target,
                                                      const SharedTexture& baseTexture,
                                                      const std::vector<ITextureLayer*>& layers) {
    Renderer* const renderer = Renderer::Current();
    if (!renderer) return;
    if (baseTexture) renderer->Copy(*baseTexture, target);
    for (const ITextureLayer* const layer : layers)
        if (const auto* const trimmed = dynamic_cast<const ITrimableTextureLayer*>(layer)) {
            BlitTrimmedLayer(target, *trimmed);
        } else if (const auto* const tiled = dynamic_cast<const ITiledDetailTextureLayer*>(layer)) {
            const auto* const own = dynamic_cast<const IBaseMapTextureLayer*>(layer);
            const SharedTexture ownBase = own ? own->BaseTexture() : nullptr;
            BlitTiledDetail(target, *tiled, ownBase ? ownBase : baseTexture);
        }
}

void LayeredTextureBuilder::BlitTrimmedLayer(const Target& target,
                                             const ITrimableTextureLayer& layer) {
    static const Material blit(trimmedBlitShader);
    const Vector2 corner = layer.TargetBL(), size = layer.TargetSize();
    if (const SharedTexture texture = layer.Texture())
        Renderer::Current()->CopyOver(*texture, target, {corner.x, corner.y, size.x, size.y},
                                      &blit);
}

void LayeredTextureBuilder::BlitTiledDetail(const Target& target,
                                            const ITiledDetailTextureLayer& layer,
                                            const SharedTexture& baseTexture) {
    const SharedTexture texture = layer.Texture();
    if (!texture) return;
    if (texture == baseTexture) return Renderer::Current()->Copy(*texture, target);
    Material blit(tiledDetailShader);
    blit.Set("_TileRate", layer.TileRate());
    blit.Set("_BaseLayer", baseTexture);
    Renderer::Current()->CopyOver(*texture, target, {0, 0, 1, 1}, &blit);
}

SharedTexture CopyToTexture(const Picture* picture) {
    if (!picture) return nullptr;
    const int width = std::max(int(ceilf(picture->size.x)), 1);
    const int height = std::max(int(ceilf(picture->size.y)), 1);
    auto texture = std::make_shared<Target>(width, height);
    if (Renderer* const renderer = Renderer::Current()) {
        const Rect area{0, 0, float(width), float(height)};
        DrawList list;
        list.Start({{}, Projection::Orthographic(area.width, area.height, -1, 1), area});
        DrawPicture(list, *picture, {-area.width / 2, -area.height / 2, area.width, area.height});
        renderer->Draw(list, texture.get());
    }
    if (graphicsFacts.losesTargets) return RenderTextureTools::GetRTPixels(*texture);
    return texture;
}

SharedTexture LayerPicture::Texture() const {
    if (!texture_) texture_ = CopyToTexture(picture);
    return texture_;
}

SharedTexture RenderTextureTools::GetRTPixels(const Target& target) {
    return std::make_shared<Texture>(target.Read());
}

// ---------------------------------------------------------------- the component
void LayeredTexture::Members(MemberList& m) { m("base", base); }

void LayeredTexture::AddLayer(ITextureLayer& layer) {
    if (Contains(layers_, &layer)) return;
    layers_.push_back(&layer);
    isDirty_ = true;
}

void LayeredTexture::RemoveLayer(ITextureLayer& layer) {
    if (std::erase(layers_, &layer) > 0) isDirty_ = true;
}

Material* LayeredTexture::OwnMaterial() {
    auto* const renderer = Owner().Find<IDrawsWithMaterial>();
    if (!renderer) return nullptr;
    renderer->OwnMaterial();
    return (material_ = renderer->UsedMaterial()).get();
}

bool LayeredTexture::IsIgnored(const ILayerTextureIgnored* butFor) const {
    return std::ranges::any_of(Owner().Components(), [butFor](const auto& component) {
        const auto* const one = dynamic_cast<const ILayerTextureIgnored*>(component.get());
        return one && one != butFor && one->ShouldBeIgnoredByLayeredTexture();
    });
}

void LayeredTexture::RebuildTexture() {
    if (IsIgnored()) return;
    Material* const material = OwnMaterial();
    if (!material) return;
    std::ranges::stable_sort(layers_, {}, &ITextureLayer::DrawOrder);
    if (!baseTexture_) baseTexture_ = material->MainTexture();
    if (!baseTexture_) baseTexture_ = CopyToTexture(base);
    if (!baseTexture_) return;
    if (!layeredTexture_)
        layeredTexture_ = TakeTarget(baseTexture_->Width(), baseTexture_->Height());
    std::vector<ITextureLayer*> visible = layers_;
    std::erase_if(visible, [this](const ITextureLayer* layer) {
        return std::ranges::any_of(layers_, [&](auto* other) { return other->Replaces(*layer); });
    });
    LayeredTextureBuilder::GenerateTextureFromLayers(*layeredTexture_, baseTexture_, visible);
    contentsVersion_ = layeredTexture_->ContentsId();
    material->SetMainTexture(layeredTexture_);
}

void LayeredTexture::OnEndOfFrame() {
    const bool isForgotten = layeredTexture_ && layeredTexture_->ContentsId() != contentsVersion_;
    if (std::exchange(lastRebuildRequest_, rebuildRequests) == rebuildRequests && !isDirty_ &&
        !isForgotten)
        return;
    RebuildTexture();
    isDirty_ = false;
}

void LayeredTexture::RebuildAll() { ++rebuildRequests; }

void LayeredTexture::OnDestroyed() {
    if (material_ && layeredTexture_) material_->SetMainTexture(baseTexture_);
    layeredTexture_.reset();
}
