// Lets the player change what a piece of clothing is made of. It lies on the LayeredTexture beside
// it; as long as there is no fabric, the clothes are drawn as they were sewn.
#pragma once
#include "boot/lifecycle/LifecycleBroadcasting.h"
#include "story/customizables/LayerPicture.h"
#include "story/rendering/IMeshRendererQualityTextureProvider.h"

class CharacterCustomizationConfiguration;

class FabricVisualizer final : public ComponentLifecycleBroadcaster,
                               public ITiledDetailTextureLayer,
                               public IBaseMapTextureLayer,
                               public ILayerTextureIgnored,
                               public IMaterialDresser,
                               public IMeshRendererQualityTextureProvider {
public:
    std::string category;  // of the clothes with which it changes: "Torso"

    void Members(MemberList& m) override;
    void OnCreated() override;
    void OnDestroyed() override;

    // How the cloth shines; none: as it was sewn.
    void SetShine(SharedTexture strip);

    // ---------------------------------------------------------------- as a layer
    SharedTexture Texture() const override;
    void SetTexture(SharedTexture texture) override;  // that of a fabric, or none
    int DrawOrder() const override { return 0; }
    Vector2 TileRate() const override { return loadedTexture_ ? tileRate_ : Vector2{1, 1}; }
    void SetTileRate(Vector2 rate) override { tileRate_ = rate; }
    SharedTexture BaseTexture() const override;
    bool ShouldBeIgnoredByLayeredTexture() const override;
    void MaterialCameBack() override;

    // ---------------------------------------------------------------- for machines of all kinds
    bool AllowRescaling() const override { return true; }
    std::string GetTexturePropertyName() const override { return "MaterialVisualizer"; }
    std::vector<SharedTexture> GetTextures() const override { return {defaultTexture_.Texture()}; }
    bool ApplyModifiedTextures(
        const std::map<SharedTexture, SharedTexture>& modifiedTextures) override;
    Node& GetGameObject() override { return Owner(); }

    // ---------------------------------------------------------------- icons
    // What there has to be a texture of: each of a person's clothes as it was sewn.
    struct Icon {
        std::string id, description;
    };
    std::vector<Icon> GetIconIds(const CharacterCustomizationConfiguration& person) const;

private:
    void Refresh();
    IDrawsWithMaterial* Drawn() const;

    LayerPicture defaultTexture_;
    Vector2 tileRate_{5, 5};
    SharedTexture loadedTexture_, shine_;
};
