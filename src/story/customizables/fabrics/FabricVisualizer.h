// Lets the player change the fabric of a piece of clothing. The fabric is a layer on the
// LayeredTexture of the same node. Without a fabric, clothes look as they were made.
#pragma once
#include "boot/lifecycle/LifecycleBroadcasting.h"
#include "story/customizables/LayerPicture.h"
#include "story/rendering/IMeshRendererQualityTextureProvider.h"

class CharacterCustomizationConfiguration;

class FabricVisualizer final : public ComponentLifecycleBroadcaster,
                               public ITiledDetailTextureLayer,
                               public IBaseMapTextureLayer,
                               public ILayerTextureIgnored,
                               public IMaterialRestoredListener,
                               public IMeshRendererQualityTextureProvider {
public:
    std::string category;  // of the clothes to which the fabric belongs: "Torso"

    void Members(MemberList& m) override;
    void OnCreated() override;
    void OnDestroyed() override;

    // How the cloth shines. Null: as it was made.
    void SetShine(SharedTexture strip);

    // ---------------------------------------------------------------- as a layer
    SharedTexture Texture() const override;
    void SetTexture(SharedTexture texture) override;  // of a fabric, or null
    int DrawOrder() const override { return 0; }
    Vector2 TileRate() const override { return loadedTexture_ ? tileRate_ : Vector2{1, 1}; }
    void SetTileRate(Vector2 rate) override { tileRate_ = rate; }
    SharedTexture BaseTexture() const override;
    bool ShouldBeIgnoredByLayeredTexture() const override;
    void OnMaterialRestored() override;

    // ---------------------------------------------------------------- textures for weaker machines
    bool AllowRescaling() const override { return true; }
    std::string GetTexturePropertyName() const override { return "MaterialVisualizer"; }
    std::vector<SharedTexture> GetTextures() const override { return {defaultTexture_.Texture()}; }
    bool ApplyModifiedTextures(
        const std::map<SharedTexture, SharedTexture>& modifiedTextures) override;
    Node& GetGameObject() override { return Owner(); }

    // ---------------------------------------------------------------- icons
    // The icons that must exist: one for each look of this category that players can get, with its
    // original fabric.
    struct Icon {
        std::string id, description;
    };
    std::vector<Icon> GetIconIds(const CharacterCustomizationConfiguration& person) const;

private:
    void Refresh();
    IDrawsWithMaterial* FindRenderer() const;

    LayerPicture defaultTexture_;
    Vector2 tileRate_{5, 5};
    SharedTexture loadedTexture_, shine_;
};
