// One category of a person's looks as something that the player can change: "WrennaHair".
#pragma once
#include "story/customization/core/ICustomizable.h"

#include <optional>

class CharacterCustomizationConfiguration;

enum class CharacterVariationType { Primary, Attachment };

struct CharacterVariation final : ICustomizableVariation {
    std::string id;
    CharacterVariationType type = CharacterVariationType::Primary;
    std::string label;
    bool isUserSelectable = false, isPurchasable = false;

    const std::string& Id() const override { return id; }
    void SetId(std::string newId) override { id = std::move(newId); }
    std::string Label() const override { return label; }
    bool IsUserSelectable() const override { return isUserSelectable; }
};

// For looks that only change a person's materials. Holds a plain list of variations.
struct CharacterMaterialCustomizable final : ICustomizable {
    std::string id, name;
    bool requiresUserChoice = false;
    SharedVariation defaultVariation;
    std::vector<SharedVariation> variationsList;

    const std::string& Id() const override { return id; }
    void SetId(std::string newId) override { id = std::move(newId); }
    std::string Name() const override { return name; }
    std::string Group() const override { return "Characters"; }
    SharedVariation DefaultVariation() const override { return defaultVariation; }
    std::vector<SharedVariation> Variations() const override { return variationsList; }
    std::string GetIconId(const std::string& variationId) const override { return variationId; }
    bool RequiresUserChoice() const override { return requiresUserChoice; }
};

class CharacterCustomizable final : public ICustomizableWithCategory {
public:
    // False if the person has no looks in this category.
    bool PopulateFromData(const std::string& characterId,
                          const CharacterCustomizationConfiguration& configuration,
                          const std::string& category);

    std::vector<std::shared_ptr<CharacterVariation>> variationsList;
    // Variations of another kind, such as accessories.
    std::optional<std::vector<SharedVariation>> extraVariations;
    bool requiresUserChoice = false;

    const std::string& CharacterId() const { return characterId_; }
    const CharacterVariation* GetCharacterVariation(const std::string& id) const;
    bool ContainsPrimaryVariation() const;

    const std::string& Id() const override { return id_; }
    void SetId(std::string id) override { id_ = std::move(id); }
    const std::string& Category() const override { return category_; }
    std::string Name() const override { return name_; }
    std::string Group() const override { return "Characters"; }
    SharedVariation DefaultVariation() const override;
    std::vector<SharedVariation> Variations() const override;
    std::string GetIconId(const std::string& variationId) const override;
    bool RequiresUserChoice() const override { return requiresUserChoice; }

private:
    std::string id_, characterId_, category_, name_;
    std::size_t defaultIndex_ = std::size_t(-1);
};
