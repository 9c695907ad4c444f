// A person's sheet, on top of the template: who that is, and all looks there are.
#pragma once
#include "CharacterCustomizable.h"
#include "CharacterCustomization.h"
#include "engine/node/component.h"
#include "foundation/values/colour.h"

class CharacterVisualizer;
struct ITextureDatabaseIdProvider;

NAMED_ENUM(CharacterGender, Male, Female, Female_Big, Male_Small)

class CharacterCustomizationConfiguration : public Component, public ICustomizableProvider {
public:
    std::string characterName;
    std::string characterGuid;  // by which everybody knows this person
    std::string characterRole;
    CharacterGender gender = CharacterGender::Female;
    Colour dialogTextColor{1, 1, 1, 1};
    std::vector<CharacterCustomization> customizations;
    std::vector<CharacterCustomization> attachmentOverrides;  // worn with things of their tag
    std::vector<CharacterLoadout> loadouts;
    const ITextureDatabaseIdProvider* textureDatabaseIdProvider = nullptr;

    void Members(MemberList& m) override;

    // One for each category that the setup names and this person has. Whoever was hidden comes back
    // with the same ones, and with the player's own glasses that have joined them.
    void RegisterCustomizables(ICustomizablesRegistry& registry) override;
    void DeRegisterCustomizables(ICustomizablesRegistry& registry);
    const std::vector<std::shared_ptr<CharacterCustomizable>>& Customizables() const {
        return customizables_;
    }

    const CharacterCustomization* TryGetCustomisation(const std::string& id) const;
    const CharacterLoadout* TryGetLoadout(const std::string& name) const;
    bool HasCategory(const std::string& category) const;
    bool HasDefault(const std::string& category) const;
    // The only one of its category.
    void SetDefault(const std::string& category, const CharacterCustomization& customization);
    void CopyFromOther(const CharacterCustomizationConfiguration& other);
    std::string GetCustomizationNameFromCategory(const std::string& category) const;

    // For tools, on originals of templates: looks for categories that have no default, and looks
    // without anything.
    void GenerateMissingDefaults(CharacterVisualizer& characterVisualizer);
    void GenerateHiddenOptions(CharacterVisualizer& characterVisualizer);

private:
    void PrepareGenerating(CharacterVisualizer& characterVisualizer) const;
    bool HasSeveralDefaults() const;  // nobody would know which one is worn

    std::vector<std::shared_ptr<CharacterCustomizable>> customizables_;
};
