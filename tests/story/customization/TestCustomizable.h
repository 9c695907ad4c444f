// A customizable whose variations only have ids and names.
#pragma once
#include "story/customization/core/ICustomizable.h"

struct TestVariation final : ICustomizableVariation {
    std::string id;
    bool isUserSelectable = true;
    const std::string& Id() const override { return id; }
    void SetId(std::string newId) override { id = std::move(newId); }
    std::string Label() const override { return {}; }
    bool IsUserSelectable() const override { return isUserSelectable; }
};

struct TestCustomizable final : ICustomizable {
    // Variations that begin with "-" can't be chosen by the player.
    static std::shared_ptr<TestCustomizable> Make(std::string id,
                                                  const std::vector<std::string>& variations) {
        auto made = std::make_shared<TestCustomizable>();
        made->id = std::move(id);
        for (const std::string& name : variations) {
            const auto& variation =
                made->variations.emplace_back(std::make_shared<TestVariation>());
            variation->isUserSelectable = !name.starts_with('-');
            variation->id = variation->isUserSelectable ? name : name.substr(1);
            variation->name = "the " + variation->id;
        }
        return made;
    }

    std::string id;
    std::vector<std::shared_ptr<TestVariation>> variations;
    const std::string& Id() const override { return id; }
    void SetId(std::string newId) override { id = std::move(newId); }
    std::string Name() const override { return "the " + id; }
    std::string Group() const override { return {}; }
    SharedVariation DefaultVariation() const override { return nullptr; }
    std::vector<SharedVariation> Variations() const override {
        return {variations.begin(), variations.end()};
    }
    std::string GetIconId(const std::string& variationId) const override {
        return id + variationId;
    }
    bool RequiresUserChoice() const override { return false; }
};
