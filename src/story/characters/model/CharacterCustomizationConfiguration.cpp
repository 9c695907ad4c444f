#include "CharacterCustomizationConfiguration.h"

#include "CharacterLoadoutGenerator.h"
#include "CharacterVisualizer.h"
#include "LumoraCharactersSetup.h"
#include "engine/node/checking_content.h"
#include "engine/node/node.h"
#include "foundation/collections/contains.h"
#include "foundation/records/marks.h"
#include "story/customization/core/ICustomizablesRegistry.h"

#include <algorithm>
#include <set>
#include <stdexcept>

void CharacterCustomizationConfiguration::Members(MemberList& m) {
    m("customizations", customizations);
    m("attachmentOverrides", attachmentOverrides);
    m("characterName", characterName);
    m("characterGuid", characterGuid);
    m("loadouts", loadouts);
    m("dialogTextColor", dialogTextColor);
    m("characterRole", characterRole, Mark::SourceText);
    m("gender", gender);
    if (isCheckingContent && HasSeveralDefaults())
        m.ReportError("only one default for each category expected");
}

bool CharacterCustomizationConfiguration::HasSeveralDefaults() const {
    std::set<std::string> met;
    return std::ranges::any_of(customizations, [&](const CharacterCustomization& customization) {
        return customization.isDefault && !met.insert(customization.category).second;
    });
}

void CharacterCustomizationConfiguration::RegisterCustomizables(ICustomizablesRegistry& registry) {
    if (customizables_.empty())
        for (const std::string& category : LumoraCharactersSetup::Get().customizationCategories) {
            auto customizable = std::make_shared<CharacterCustomizable>();
            if (customizable->PopulateFromData(characterGuid, *this, category))
                customizables_.push_back(std::move(customizable));
        }
    for (const auto& customizable : customizables_) registry.RegisterCustomizable(customizable);
}

void CharacterCustomizationConfiguration::DeRegisterCustomizables(
    ICustomizablesRegistry& registry) {
    for (const auto& customizable : customizables_) registry.RemoveCustomizable(*customizable);
}

const CharacterCustomization* CharacterCustomizationConfiguration::TryGetCustomisation(
    const std::string& id) const {
    const auto found = std::ranges::find(customizations, id, &CharacterCustomization::id);
    return found != customizations.end() ? &*found : nullptr;
}

const CharacterLoadout* CharacterCustomizationConfiguration::TryGetLoadout(
    const std::string& name) const {
    const auto found = std::ranges::find(loadouts, name, &CharacterLoadout::name);
    return found != loadouts.end() ? &*found : nullptr;
}

bool CharacterCustomizationConfiguration::HasCategory(const std::string& category) const {
    return Contains(customizations, category, &CharacterCustomization::category);
}

bool CharacterCustomizationConfiguration::HasDefault(const std::string& category) const {
    return std::ranges::any_of(customizations, [&](const CharacterCustomization& customization) {
        return customization.category == category && customization.isDefault;
    });
}

void CharacterCustomizationConfiguration::SetDefault(const std::string& category,
                                                     const CharacterCustomization& customization) {
    for (CharacterCustomization& one : customizations)
        if (one.category == category) one.isDefault = &one == &customization;
}

void CharacterCustomizationConfiguration::CopyFromOther(
    const CharacterCustomizationConfiguration& other) {
    customizations = other.customizations;
    characterName = other.characterName;
}

std::string CharacterCustomizationConfiguration::GetCustomizationNameFromCategory(
    const std::string& category) const {
    return characterName + "/" + category;
}

// ---------------------------------------------------------------- for tools
void CharacterCustomizationConfiguration::PrepareGenerating(
    CharacterVisualizer& characterVisualizer) const {
    if (Owner().Active())
        throw std::logic_error("CharacterCustomisationsData.GenerateDefaults is editor only");
    characterVisualizer.Initialize(nullptr);
}

void CharacterCustomizationConfiguration::GenerateMissingDefaults(
    CharacterVisualizer& characterVisualizer) {
    PrepareGenerating(characterVisualizer);
    for (CharacterCustomization& option :
         CharacterLoadoutGenerator::GenerateDefaultOptions(characterVisualizer))
        if (!HasDefault(option.category)) customizations.push_back(std::move(option));
}

void CharacterCustomizationConfiguration::GenerateHiddenOptions(
    CharacterVisualizer& characterVisualizer) {
    PrepareGenerating(characterVisualizer);
    for (CharacterCustomization& option :
         CharacterLoadoutGenerator::GenerateDisabledOptions(characterVisualizer))
        customizations.push_back(std::move(option));
}
