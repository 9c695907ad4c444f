// What the player has chosen for people.
#pragma once
#include "foundation/events/event.h"
#include "foundation/values/optional_id.h"

struct CharacterCustomization;

struct ICharactersCustomizationController {
    virtual ~ICharactersCustomizationController() = default;
    virtual void AddCustomization(const std::string& characterId,
                                  const CharacterCustomization& customization) = 0;
    // Its category is without a choice then.
    virtual void RemoveCustomization(const std::string& characterId,
                                     const CharacterCustomization& customization) = 0;
    virtual OptionalId GetCustomization(const std::string& characterId,
                                        const std::string& category) const = 0;
    // The variation that has gone and the one that has come, of whatever it is.
    Event<const OptionalId&, const OptionalId&> CustomizationChanged;
};
