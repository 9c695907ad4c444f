// A person of the story, without a body: their configuration, combined with the player's choices.
#pragma once
#include "CharacterCustomizationConfiguration.h"
#include "ICharactersCustomizationController.h"

class Character {
public:
    // Stores the default look of each category without a choice. If a look has the chosen one's id
    // as its formerId, it replaces that choice.
    Character(std::string characterId, ICharactersCustomizationController& customizationController,
              CharacterCustomizationConfiguration& customizationConfiguration);

    Event<Character&, const CharacterCustomization&> CustomizationAdded, CustomizationRemoved;
    Event<Character&> ReloadVisuals;                                 // show all chosen looks again
    Event<Character&, const CharacterLoadout&> TemporaryLoadoutSet;  // to be shown, not stored

    const std::string& CharacterId() const { return characterId_; }
    // Null once its node is destroyed.
    CharacterCustomizationConfiguration* CustomizationConfiguration() const {
        return configuration_.Get();
    }
    std::string CharacterName() const;
    std::string CharacterRole() const;
    Colour DialogTextColor() const;

    bool HasCustomisation(const CharacterCustomization& customization) const;
    // In the order of the configuration.
    std::vector<const CharacterCustomization*> IterateActiveCustomisations() const;
    OptionalId GetCurrentVariant(const std::string& category) const;
    std::vector<SharedCustomizable> FindAllUserSelectableCustomizables() const;

    void ReloadCustomizations() { ReloadVisuals.Raise(*this); }
    void SetTemporaryLoadout(const CharacterLoadout& loadout) {
        TemporaryLoadoutSet.Raise(*this, loadout);
    }
    // Shows a change, even one that isn't stored.
    void OnCustomizationChanged(const OptionalId& oldVariationId, const OptionalId& newVariationId);
    void StopListening() { customizationChanged_ = {}; }  // for people who were removed

private:
    void StoreDefaultsAndSuccessors();

    const std::string characterId_;
    ICharactersCustomizationController& customizationController_;
    const Ref<CharacterCustomizationConfiguration> configuration_;
    Connection customizationChanged_;
};
