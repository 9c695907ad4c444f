// Marks where on a person accessories of one category are worn. Its node is below the person's, and
// has a SpatialPoint and a LifecycleBroadcaster.
#pragma once
#include "engine/node/component.h"
#include "story/customization/core/ICustomizableVisualizer.h"

class CharacterCustomizationConfiguration;

class AccessoryVisualizer final : public Component, public ICustomizableVisualizer {
public:
    std::string category;                            // "Glasses"
    std::vector<std::string> preferredVariationIds;  // those that suit the person best

    void Members(MemberList& m) override;

    // The configuration of the person above, or null.
    const CharacterCustomizationConfiguration* FindCharacterConfiguration() const;

    const std::string& CustomizableId() const override;  // "WrennaGlasses", unless another is set
    void SetCustomizableId(std::string id) override { propId_ = std::move(id); }
    CustomizableType Type() const override { return customizableType_; }
    void SetType(CustomizableType type) override { customizableType_ = type; }

private:
    CustomizableType customizableType_ = CustomizableType::Wardrobe;
    mutable std::string characterID_, propId_;
};
