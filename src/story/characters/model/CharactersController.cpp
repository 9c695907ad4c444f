#include "CharactersController.h"

#include "Character.h"
#include "foundation/text/format.h"
#include "story/customization/core/ICustomizationModel.h"

#include <stdexcept>

// ---------------------------------------------------------------- choices
CharactersCustomizationController::CharactersCustomizationController(
    ICustomizationModel& customizationModel)
    : customizationModel_(customizationModel),
      variationChanged_(customizationModel.VariationChanged.Connect(
          [this](const std::string&, const OptionalId& before, const OptionalId& now) {
              CustomizationChanged.Raise(before, now);
          })) {}

void CharactersCustomizationController::AddCustomization(
    const std::string& characterId, const CharacterCustomization& customization) {
    customizationModel_.SetVariation(GetPropID(characterId, customization.category),
                                     customization.id);
}

void CharactersCustomizationController::RemoveCustomization(
    const std::string& characterId, const CharacterCustomization& customization) {
    customizationModel_.SetVariation(GetPropID(characterId, customization.category), "");
}

OptionalId CharactersCustomizationController::GetCustomization(const std::string& characterId,
                                                               const std::string& category) const {
    return customizationModel_.TryGetVariation(GetPropID(characterId, category))
        .value_or(std::nullopt);
}

// ---------------------------------------------------------------- people
std::shared_ptr<Character> CharactersController::GetCharacter(
    const std::string& characterId) const {
    const auto found = characters_.find(characterId);
    return found != characters_.end() ? found->second : nullptr;
}

std::shared_ptr<Character> CharactersController::CreateCharacter(
    const std::string& characterId,
    CharacterCustomizationConfiguration* customizationConfiguration) {
    if (!customizationConfiguration) return nullptr;
    const auto character = std::make_shared<Character>(characterId, customizationController_,
                                                       *customizationConfiguration);
    if (!characters_.try_emplace(characterId, character).second)
        throw std::logic_error(Format("There is already a person \"{0}\"", characterId));
    customizationConfiguration->textureDatabaseIdProvider = textureDatabaseIdProvider_;
    customizationConfiguration->RegisterCustomizables(customizablesRegistry_);
    return character;
}

void CharactersController::DestroyCharacter(
    const std::string& id, CharacterCustomizationConfiguration* customizationConfiguration) {
    if (customizationConfiguration)
        customizationConfiguration->DeRegisterCustomizables(customizablesRegistry_);
    const auto found = characters_.find(id);
    if (found == characters_.end()) return;
    found->second->StopListening();
    characters_.erase(found);
}

std::vector<std::shared_ptr<Character>> CharactersController::IterateAllCharacters() const {
    std::vector<std::shared_ptr<Character>> all;
    for (const auto& [id, character] : characters_) all.push_back(character);
    return all;
}
