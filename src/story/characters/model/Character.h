// Somebody of the story, without a body: the sheet joined with what the player has chosen.
#pragma once
#include "CharacterCustomizationConfiguration.h"
#include "ICharactersCustomizationController.h"

class Character {
public:
    // Stores what is worn where nothing is chosen, or a look that another one has replaced.
    Character(std::string characterId, ICharactersCustomizationController& customizationController,
              CharacterCustomizationConfiguration& customizationConfiguration);

    Event<Character&, const CharacterCustomization&> CustomizationAdded, CustomizationRemoved;
    Event<Character&> ReloadVisuals;                                 // show again what is chosen
    Event<Character&, const CharacterLoadout&> TemporaryLoadoutSet;  // to be shown, not stored

    const std::string& CharacterId() const { return characterId_; }
    // None once its node has gone.
    CharacterCustomizationConfiguration* CustomizationConfiguration() const {
        return configuration_.Get();
    }
    std::string CharacterName() const;
    std::string CharacterRole() const;
    Colour DialogTextColor() const;

    bool HasCustomisation(const CharacterCustomization& customization) const;
    // In the order of the sheet.
    std::vector<const CharacterCustomization*> IterateActiveCustomisations() const;
    OptionalId GetCurrentVariant(const std::string& category) const;
    std::vector<SharedCustomizable> FindAllUserSelectableCustomizables() const;

    void ReloadCustomizations() { ReloadVisuals.Raise(*this); }
    void SetTemporaryLoadout(const CharacterLoadout& loadout) {
        TemporaryLoadoutSet.Raise(*this, loadout);
    }
    // Also to show a change that isn't stored.
    void OnCustomizationChanged(const OptionalId& oldVariationId, const OptionalId& newVariationId);
    void StopListening() { customizationChanged_ = {}; }  // whoever still knows it may ask on

private:
    void StoreWhatIsWorn();

    const std::string characterId_;
    ICharactersCustomizationController& customizationController_;
    const Ref<CharacterCustomizationConfiguration> configuration_;
    Connection customizationChanged_;
};
