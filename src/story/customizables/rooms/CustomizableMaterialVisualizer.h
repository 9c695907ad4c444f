// Things of a place that the player paints or papers, all at once. The paints are the textures of
// an archive, or pictures of the place:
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
    SharedMaterial defaultMaterial;  // before anything is chosen
    std::string textureSlotName;     // the value of its shader that is the paint

    void Members(MemberList& m);
};

// How a texture lies on one of them.
struct CustomizableMaterialVisualizerRendererData {
    struct TextureCoords {
        Vector2 scale{1, 1}, offset;
        operator ShaderValue() const { return {scale.x, scale.y, offset.x, offset.y}; }
        void Members(MemberList& m);
    } textureCoords;
    void Members(MemberList& m);
};

// In the order of the renderers; those behind the last one have it plain.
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

// Its id is that of the GameObjectId beside it.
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
    // Only its own pictures: nobody has to have opened an archive.
    void RegisterCustomizables(ICustomizablesRegistry& registry) override;

    const std::string& TextureDatabaseId() const { return textureDatabaseId_; }
    const std::vector<CustomTexture>& CustomTextures() const { return customTextures_; }
    const std::vector<RendererInfo>& RenderersToApplyTo() const { return renderers_; }

    void ApplyDefault();
    // The index is that of the variation. One without data lies plainly.
    void ApplyTexture(const SharedTexture& texture, std::size_t textureDataIndex);
    void ApplyTextureData(const SharedTexture& texture, const TextureData* data);
    void ApplyCustom(const CustomTexture& custom) {
        ApplyTextureData(custom.texture.Texture(), &custom.textureData);
    }
    SharedTexture GetActiveTexture() const;  // that of the first renderer

    // ---------------------------------------------------------------- for machines of all kinds
    bool AllowRescaling() const override { return true; }
    std::string GetTexturePropertyName() const override { return "MaterialVisualizer"; }
    std::vector<SharedTexture> GetTextures() const override;
    bool ApplyModifiedTextures(
        const std::map<SharedTexture, SharedTexture>& modifiedTextures) override;
    std::vector<SharedMaterial> GetMaterials() const override;
    void SetMaterial(const SharedMaterial& oldMaterial, SharedMaterial newMaterial) override;
    Node& GetGameObject() override { return Owner(); }

private:
    GameObjectId& IdBeside() const;

    mutable GameObjectId* id_ = nullptr;  // lives as long as this
    std::string textureDatabaseId_;
    std::vector<RendererInfo> renderers_;
    std::vector<TextureData> textureData_;
    std::vector<CustomTexture> customTextures_;
    CustomizableType customizableType_ = CustomizableType::Primary;
};
