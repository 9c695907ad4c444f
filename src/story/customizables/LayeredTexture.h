// Adds layers to the texture of whatever is drawn on its node: make-up on a face, patterns on
// cloth. Rebuilds the texture at the end of a frame in which a layer was added or removed.
#pragma once
#include "ITextureLayer.h"
#include "engine/draw/texture.h"
#include "engine/node/component.h"

struct Picture;

class LayeredTexture : public Component, public IMaterialRestoredListener {
public:
    const Picture* base = nullptr;  // used if the material has no texture

    // Adding a layer twice has no effect. Remove it before it is destroyed.
    void AddLayer(ITextureLayer& layer);
    void RemoveLayer(ITextureLayer& layer);
    const std::vector<ITextureLayer*>& IterateLayers() const { return layers_; }
    void RebuildTexture();  // at once, not at the end of the frame
    // Whether a component on this node, other than butFor, prevents rebuilding.
    bool IsIgnored(const ILayerTextureIgnored* butFor = nullptr) const;
    // Rebuilds all layered textures at the end of the frame, because the graphics card may have
    // lost what was drawn.
    static void RebuildAll();

    void Members(MemberList& m) override;
    void OnEndOfFrame() override;
    void OnDestroyed() override;
    void OnMaterialRestored() override { isDirty_ = true; }

private:
    Material* OwnMaterial();

    std::vector<ITextureLayer*> layers_;
    SharedMaterial material_;
    SharedTexture baseTexture_;  // the original texture, which layeredTexture_ replaces
    std::shared_ptr<Target> layeredTexture_;
    bool isDirty_ = true;
    int lastRebuildRequest_ = 0;
    // The value of layeredTexture_->ContentsId() when it was built. It changes if the picture is
    // lost.
    std::size_t contentsVersion_ = 0;
};

namespace LayeredTextureBuilder {
void GenerateTextureFromLayers(const Target& target, const SharedTexture& baseTexture,
                               const std::vector<ITextureLayer*>& layers);
void BlitTrimmedLayer(const Target& target, const ITrimableTextureLayer& layer);
void BlitTiledDetail(const Target& target, const ITiledDetailTextureLayer& layer,
                     const SharedTexture& baseTexture);
}  // namespace LayeredTextureBuilder

void AddLayerShaders();

// Copies a picture from an atlas into a texture of its own. Null for null.
SharedTexture CopyToTexture(const Picture* picture);

namespace RenderTextureTools {
SharedTexture GetRTPixels(const Target& target);  // a permanent copy
}

// Layers whose values are set directly.
struct TextureLayer final : ITrimableTextureLayer {
    SharedTexture texture;
    Vector2 targetBL, targetSize{1, 1};
    int textureLayerOrder = 0;

    SharedTexture Texture() const override { return texture; }
    void SetTexture(SharedTexture newTexture) override { texture = std::move(newTexture); }
    int DrawOrder() const override { return textureLayerOrder; }
    Vector2 TargetBL() const override { return targetBL; }
    void SetTargetBL(Vector2 corner) override { targetBL = corner; }
    Vector2 TargetSize() const override { return targetSize; }
    void SetTargetSize(Vector2 size) override { targetSize = size; }
};

struct TiledDetailTextureLayer final : ITiledDetailTextureLayer {
    SharedTexture texture;
    Vector2 tileRate{5, 5};
    int textureLayerOrder = 0;

    SharedTexture Texture() const override { return texture; }
    void SetTexture(SharedTexture newTexture) override { texture = std::move(newTexture); }
    int DrawOrder() const override { return textureLayerOrder; }
    Vector2 TileRate() const override { return tileRate; }
    void SetTileRate(Vector2 rate) override { tileRate = rate; }
};
