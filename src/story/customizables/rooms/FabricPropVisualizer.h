// Lets the player change the fabric of something in a place. Next to a PropVisualizer, this applies
// to all furniture that is put there:
//
//   FabricPropVisualizer: { customizableId: "seat-fabric", tags: ["Fabrics"] }
#pragma once
#include "engine/node/node.h"
#include "story/customizables/LayerPicture.h"
#include "story/customization/core/ICustomizable.h"
#include "story/customization/core/ICustomizableVisualizer.h"

struct FabricPropTiling {
    Vector2 offset, scale{1, 1};
    float rotation = 0;  // degrees

    void Members(MemberList& m);
};

struct PreferredFabricVariation {
    std::string fabricId;
    void Members(MemberList& m);
};

class FabricPropVisualizer final : public Component,
                                   public ICustomizableVisualizer,
                                   public ICustomizableProvider,
                                   public IObjectId {
public:
    // The first one is for the default texture, the second one for fabrics.
    FabricPropTiling defaultTiling, tiling;
    std::vector<PreferredFabricVariation> preferredFabricVariations;  // always offered
    LayerPicture defaultTexture;    // shown without a fabric; null: the model's own
    std::string defaultFabricType;  // how the default texture shines
    std::vector<std::string> tags;  // fabrics with all of these are offered

    void Members(MemberList& m) override;

    const std::string& CustomizableId() const override { return customizableId_; }
    void SetCustomizableId(std::string id) override { customizableId_ = std::move(id); }
    const std::string& Id() const override { return customizableId_; }
    void SetId(std::string id) override { customizableId_ = std::move(id); }
    CustomizableType Type() const override { return customizableType_; }
    void SetType(CustomizableType type) override { customizableType_ = type; }
    void RegisterCustomizables(ICustomizablesRegistry& registry) override;

    // The listed renderers. If the list is empty, all models that are below this node right now,
    // except for parts with a fabric of their own, such as cushions.
    std::vector<IDrawsWithMaterial*> RenderersToApplyTo() const;

private:
    std::string customizableId_;
    CustomizableType customizableType_ = CustomizableType::Primary;
    std::vector<Ref<IDrawsWithMaterial>> renderersToApplyTo_;
};
