// Parts of a place that the player paints or papers, all at once. The paints are the textures of an
// archive, or pictures that are listed here:
//
//   LifecycleBroadcaster: {}, GameObjectId: { id: "walls" },
//   CustomizableMaterialVisualizer: {
//     textureDatabaseId: "Walls",
//     renderers: [{ renderer: "Coat", defaultMaterial: "Wallpaper", textureSlotName: "paper" }],
//   }
#pragma once
#include "engine/node/node.h"
#include "story/customizables/LayerPicture.h"
#include "story/customization/core/ICustomizable.h"
#include "story/customization/core/ICustomizableVisualizer.h"
#include "story/rendering/IMaterialUsageExposer.h"
#include "story/rendering/IMeshRendererQualityTextureProvider.h"

struct CustomizableMaterialVisualizerRendererInfo {
    Ref<IDrawsWithMaterial> renderer;
    SharedMaterial defaultMaterial;  // shown until something is chosen
    // The value of its shader that takes the paint. The shader reads the paint's scale and offset
    // from a value with this name and "_ST", such as "paper_ST" in Wallpaper.cpp.
    std::string textureSlotName;

    void Members(MemberList& m);
};

// How a texture is placed on one of the renderers.
struct CustomizableMaterialVisualizerRendererData {
    struct TextureCoords {
        Vector2 scale{1, 1}, offset;
        operator ShaderValue() const { return {scale.x, scale.y, offset.x, offset.y}; }
        void Members(MemberList& m);
    } textureCoords;
    void Members(MemberList& m);
};

// In the order of the renderers. Renderers after the last entry show the texture unscaled.
struct CustomizableMaterialVisualizerTextureData {
    std::vector<CustomizableMaterialVisualizerRendererData> rendererData;
    void Members(MemberList& m);
};

struct CustomizableMaterialVisualizerCustomTexture {
    std::string id;
    LayerPicture texture;
    bool isSelectable = true;
    CustomizableMaterialVisualizerTextureData textureData;

    std::string Name() const;
    void Members(MemberList& m);
};

// Its id is that of the GameObjectId on the same node.
class CustomizableMaterialVisualizer final : public Component,
                                             public ICustomizableVisualizer,
                                             public ICustomizableProvider,
                                             public IMeshRendererQualityTextureProvider,
                                             public IMaterialUsageExposer {
public:
    using CustomTexture = CustomizableMaterialVisualizerCustomTexture;
    using TextureData = CustomizableMaterialVisualizerTextureData;
    using RendererInfo = CustomizableMaterialVisualizerRendererInfo;

    void Members(MemberList& m) override;

    const std::string& CustomizableId() const override;
    void SetCustomizableId(std::string id) override;
    CustomizableType Type() const override { return customizableType_; }
    void SetType(CustomizableType type) override { customizableType_ = type; }
    // Only registers its own pictures, so that no archive needs to be open.
    void RegisterCustomizables(ICustomizablesRegistry& registry) override;

    const std::string& TextureDatabaseId() const { return textureDatabaseId_; }
    const std::vector<CustomTexture>& CustomTextures() const { return customTextures_; }
    const std::vector<RendererInfo>& RenderersToApplyTo() const { return renderers_; }

    void ApplyDefault();
    // The index is that of the variation. Without data for it, the texture is unscaled.
    void ApplyTexture(const SharedTexture& texture, std::size_t textureDataIndex);
    void ApplyTextureData(const SharedTexture& texture, const TextureData* data);
    void ApplyCustom(const CustomTexture& custom) {
        ApplyTextureData(custom.texture.Texture(), &custom.textureData);
    }
    SharedTexture GetActiveTexture() const;  // of the first renderer

    // ---------------------------------------------------------------- for weaker machines
    bool AllowRescaling() const override { return true; }
    std::string GetTexturePropertyName() const override { return "MaterialVisualizer"; }
    std::vector<SharedTexture> GetTextures() const override;
    bool ApplyModifiedTextures(
        const std::map<SharedTexture, SharedTexture>& modifiedTextures) override;
    std::vector<SharedMaterial> GetMaterials() const override;
    void SetMaterial(const SharedMaterial& oldMaterial, SharedMaterial newMaterial) override;
    Node& GetGameObject() override { return Owner(); }

private:
    GameObjectId& SiblingId() const;

    mutable GameObjectId* id_ = nullptr;  // lives as long as this component
    std::string textureDatabaseId_;
    std::vector<RendererInfo> renderers_;
    std::vector<TextureData> textureData_;
    std::vector<CustomTexture> customTextures_;
    CustomizableType customizableType_ = CustomizableType::Primary;
};
