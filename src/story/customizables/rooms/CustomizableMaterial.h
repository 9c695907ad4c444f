// Something in a place that only changes its material, such as a painted wall.
#pragma once
#include "story/customization/core/ICustomizable.h"

// One paint on offer. Its label stays empty unless somebody sets it, as the constructor fills in
// the other members only.
struct MaterialVariation final : ICustomizableVariation {
    std::string id, label;
    bool isUserSelectable = true;

    MaterialVariation(std::string textureId, std::string variationName, bool isSelectable = true)
        : id(std::move(textureId)), isUserSelectable(isSelectable) {
        // Inherited from ICustomizableVariation, so it can't be in the initializer list.
        name = std::move(variationName);
    }
    const std::string& Id() const override { return id; }
    void SetId(std::string newId) override { id = std::move(newId); }
    std::string Label() const override { return label; }
    bool IsUserSelectable() const override { return isUserSelectable; }
};

struct CustomizableMaterial final : ICustomizable {
    std::string id, name;
    // Null unless it is set. The visualizer and its handler leave it so, and show the default
    // material when nothing is chosen.
    SharedVariation defaultVariation;
    // The order counts: the handler uses a variation's position here as the index of its placement
    // data.
    std::vector<SharedVariation> variationsList;

    const std::string& Id() const override { return id; }
    void SetId(std::string newId) override { id = std::move(newId); }
    std::string Name() const override { return name; }
    std::string Group() const override { return "Materials"; }
    SharedVariation DefaultVariation() const override { return defaultVariation; }
    std::vector<SharedVariation> Variations() const override { return variationsList; }
    // Joined without a separator: "walls" and "blue" give "wallsblue".
    std::string GetIconId(const std::string& variationId) const override {
        return id + variationId;
    }
    bool RequiresUserChoice() const override { return false; }
};
