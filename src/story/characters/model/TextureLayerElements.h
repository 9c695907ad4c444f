// Visual elements that add a layer to the texture of a part, such as freckles or a pattern on
// cloth.
#pragma once
#include "VisualCharacterElement.h"
#include "foundation/records/members.h"
#include "story/customizables/LayerPicture.h"
#include "story/rendering/IMeshRendererQualityTextureProvider.h"

class LayeredTexture;
struct Picture;

// The textures that get the layer. By default, that's the one on the element's own node.
class TextureLayerTargets {
public:
    // If the content lists none, this stays empty until a layer is first added or removed.
    std::vector<Ref<LayeredTexture>> textures;
    void AddLayer(Node& owner, ITextureLayer& layer);
    void RemoveLayer(Node& owner, ITextureLayer& layer);

private:
    const std::vector<Ref<LayeredTexture>>& Find(Node& owner);
};

// Its layer covers one rectangle of the texture. Apply and Remove only add the element to its
// targets or take it off; picture, place and order are read through the methods of the layer
// interface.
class TextureLayerVisualCharacterElement final : public VisualCharacterElement,
                                                 public ITrimableTextureLayer,
                                                 public IMeshRendererQualityTextureProvider {
public:
    int renderOrderOffset = 0;  // added to the category's

    void Members(MemberList& m) override;
    void Apply() override { targets_.AddLayer(Owner(), *this); }
    void Remove() override { targets_.RemoveLayer(Owner(), *this); }
    // The targets were given a reference to this element, so it has to be taken off them before it
    // is gone.
    void OnDestroyed() override { Remove(); }

    Vector2 TargetBL() const override { return trimmedBL_; }
    void SetTargetBL(Vector2 corner) override { trimmedBL_ = corner; }
    Vector2 TargetSize() const override { return trimmedSize_; }
    void SetTargetSize(Vector2 size) override { trimmedSize_ = size; }
    SharedTexture Texture() const override { return source_.Texture(); }
    void SetTexture(SharedTexture texture) override { source_.Set(std::move(texture)); }
    int DrawOrder() const override;

    bool AllowRescaling() const override { return true; }
    std::string GetTexturePropertyName() const override { return "TrimmedMakeup"; }
    std::vector<SharedTexture> GetTextures() const override { return {Texture()}; }
    // Looks up the current picture in the map and puts in its replacement. Returns false and
    // changes nothing if there is none.
    bool ApplyModifiedTextures(
        const std::map<SharedTexture, SharedTexture>& modifiedTextures) override;
    Node& GetGameObject() override { return Owner(); }

    // Finds the texture on an active node with this name.
    static LayeredTexture* FindLayeredTexture(Node& root, std::string_view name);

private:
    LayerPicture source_;
    // A corner at 0.25, 0.5 with a size of 0.5, 0.25 covers 0.25 to 0.75 across and 0.5 to 0.75
    // upwards. The default size is the full width and height.
    Vector2 trimmedBL_, trimmedSize_{1, 1};
    TextureLayerTargets targets_;
};

// Its layer has no place of its own, only a rate of repetition. It can also take over the targets
// of the same element on an older model.
class TiledDetailTextureLayerVisualCharacterElement final
    : public VisualCharacterElement,
      public ITiledDetailTextureLayer,
      public ICustomMergeVisualCharacterElement {
public:
    int textureLayerOrder = 0;

    void Members(MemberList& m) override;
    void Apply() override { targets_.AddLayer(Owner(), *this); }
    void Remove() override { targets_.RemoveLayer(Owner(), *this); }
    void OnDestroyed() override { Remove(); }

    Vector2 TileRate() const override { return tileRate_; }
    void SetTileRate(Vector2 rate) override { tileRate_ = rate; }
    SharedTexture Texture() const override { return source_.Texture(); }
    void SetTexture(SharedTexture texture) override { source_.Set(std::move(texture)); }
    // The category's order isn't added here, so 11 lies below a trimmed layer with 10 + 2.
    int DrawOrder() const override { return textureLayerOrder; }
    void CopyValuesFrom(Node& newCharacterRoot, Component& other) override;

private:
    LayerPicture source_;
    // 5 times along each side makes 25 copies.
    Vector2 tileRate_{5, 5};
    TextureLayerTargets targets_;
};
