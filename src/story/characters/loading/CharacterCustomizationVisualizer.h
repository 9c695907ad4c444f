// Marks where on a person one category of looks is shown and can be changed. Its node is below the
// person's, and has a SpatialPoint and a LifecycleBroadcaster.
#pragma once
#include "engine/node/component.h"
#include "story/customization/core/ICustomizableVisualizer.h"

class CharacterCustomizationVisualizer final : public Component, public ICustomizableVisualizer {
public:
    std::string Category;

    void Members(MemberList& m) override;
    void OnCreated() override { AutoDetectCharacter(); }

    void AutoDetectCharacter();
    const std::string& CharacterId() const { return characterID_; }

    const std::string& CustomizableId() const override;  // such as "WrennaHair"
    void SetCustomizableId(std::string id) override { propId_ = std::move(id); }
    ::CustomizableType Type() const override { return customizableType_; }
    void SetType(::CustomizableType type) override { customizableType_ = type; }

private:
    ::CustomizableType customizableType_ = CustomizableType::Wardrobe;
    mutable std::string characterID_, propId_;
};
