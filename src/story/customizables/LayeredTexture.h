// Lays pictures over the texture of what is drawn beside it: make-up over a face, patterns over
// cloth. It puts them together at the end of a frame in which any has changed.
#pragma once
#include "ITextureLayer.h"
#include "engine/draw/texture.h"
#include "engine/node/component.h"

struct Picture;

class LayeredTexture : public Component, public IMaterialDresser {
public:
    const Picture* base = nullptr;  // where the material has no texture

    // A layer is there once. Whoever adds one takes it away before it goes.
    void AddLayer(ITextureLayer& layer);
    void RemoveLayer(ITextureLayer& layer);
    const std::vector<ITextureLayer*>& IterateLayers() const { return layers_; }
    void RebuildTexture();  // now
    // Whether somebody beside it, but for this one, keeps it from that.
    bool IsIgnored(const ILayerTextureIgnored* butFor = nullptr) const;
    // All of them in the next frame: the machine may have lost what was drawn.
    static void RebuildAll();

    void Members(MemberList& m) override;
    void OnEndOfFrame() override;
    void OnDestroyed() override;
    void MaterialCameBack() override { isDirty_ = true; }

private:
    Material* OwnMaterial();

    std::vector<ITextureLayer*> layers_;
    SharedMaterial material_;
    SharedTexture baseTexture_;  // taken once: later the material has the one below
    std::shared_ptr<Target> layeredTexture_;
    bool isDirty_ = true;
    int seenLoss_ = 0;
    std::size_t contents_ = 0;  // as it was put together
};

namespace LayeredTextureBuilder {
void GenerateTextureFromLayers(const Target& target, const SharedTexture& baseTexture,
                               const std::vector<ITextureLayer*>& layers);
void BlitTrimmedLayer(const Target& target, const ITrimableTextureLayer& layer);
void BlitTiledDetail(const Target& target, const ITiledDetailTextureLayer& layer,
                     const SharedTexture& baseTexture);
}  // namespace LayeredTextureBuilder

void AddLayerShaders();

// A picture out of an atlas as a texture of its own. None for none.
SharedTexture TextureOf(const Picture* picture);

namespace RenderTextureTools {
SharedTexture GetRTPixels(const Target& target);  // a copy that stays
}

// Layers that are plain values.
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
