// The looks that the player has chosen for people.
#pragma once
#include "foundation/events/event.h"
#include "foundation/values/optional_id.h"

struct CharacterCustomization;

struct ICharactersCustomizationController {
    virtual ~ICharactersCustomizationController() = default;
    virtual void AddCustomization(const std::string& characterId,
                                  const CharacterCustomization& customization) = 0;
    // Stores an empty choice for the category.
    virtual void RemoveCustomization(const std::string& characterId,
                                     const CharacterCustomization& customization) = 0;
    virtual OptionalId GetCustomization(const std::string& characterId,
                                        const std::string& category) const = 0;
    // The old and the new variation, of any person or thing.
    Event<const OptionalId&, const OptionalId&> CustomizationChanged;
};
