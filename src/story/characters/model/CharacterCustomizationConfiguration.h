// A person's configuration, on the top node of their template: their name, their role, and all
// looks that they can have.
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
    std::string characterGuid;  // the person's id everywhere else
    std::string characterRole;
    CharacterGender gender = CharacterGender::Female;
    Colour dialogTextColor{1, 1, 1, 1};
    std::vector<CharacterCustomization> customizations;
    std::vector<CharacterCustomization> attachmentOverrides;  // worn with attachments of their tag
    std::vector<CharacterLoadout> loadouts;
    const ITextureDatabaseIdProvider* textureDatabaseIdProvider = nullptr;

    void Members(MemberList& m) override;

    // Registers a customizable for each category of LumoraCharactersSetup in which this person has
    // looks. Customizables are created only once, so a person who was hidden keeps variations that
    // were added, such as the player's own glasses.
    void RegisterCustomizables(ICustomizablesRegistry& registry) override;
    void DeRegisterCustomizables(ICustomizablesRegistry& registry);
    const std::vector<std::shared_ptr<CharacterCustomizable>>& Customizables() const {
        return customizables_;
    }

    const CharacterCustomization* TryGetCustomisation(const std::string& id) const;
    const CharacterLoadout* TryGetLoadout(const std::string& name) const;
    bool HasCategory(const std::string& category) const;
    bool HasDefault(const std::string& category) const;
    // Makes this the only default of its category.
    void SetDefault(const std::string& category, const CharacterCustomization& customization);
    void CopyFromOther(const CharacterCustomizationConfiguration& other);
    std::string GetCustomizationNameFromCategory(const std::string& category) const;

    // For tools, which call this on the originals of templates. Adds looks for categories without a
    // default.
    void GenerateMissingDefaults(CharacterVisualizer& characterVisualizer);
    // For tools. Adds looks that show nothing.
    void GenerateHiddenOptions(CharacterVisualizer& characterVisualizer);

private:
    void PrepareGenerating(CharacterVisualizer& characterVisualizer) const;
    bool HasSeveralDefaults() const;  // within a category

    std::vector<std::shared_ptr<CharacterCustomizable>> customizables_;
};
