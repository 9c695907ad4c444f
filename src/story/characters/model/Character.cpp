/*
 * Combines a person's configuration with the choices that the customization controller stores
 * under their id. No choice is kept here: each query asks the controller again. Changes arrive
 * through CustomizationChanged, are matched against the configuration, and go on as this person's
 * own events. If a look is taken away without a new one, the default is stored again, which raises
 * the event once more. After the configuration's node is destroyed, queries give empty values and
 * changes are ignored.
 */
#include "Character.h"

// Connects to the event only after storing the defaults, because that raises it.
Character::Character(std::string characterId,
                     ICharactersCustomizationController& customizationController,
                     CharacterCustomizationConfiguration& customizationConfiguration)
    : characterId_(std::move(characterId)),
      customizationController_(customizationController),
      configuration_(customizationConfiguration) {
    StoreDefaultsAndSuccessors();
    customizationChanged_ = customizationController_.CustomizationChanged.Connect(
        [this](const OptionalId& before, const OptionalId& now) {
            OnCustomizationChanged(before, now);
        });
}

std::string Character::CharacterName() const {
    return configuration_ ? configuration_->characterName : "";
}

std::string Character::CharacterRole() const {
    return configuration_ ? configuration_->characterRole : "";
}

Colour Character::DialogTextColor() const {
    return configuration_ ? configuration_->dialogTextColor : Colour();
}

OptionalId Character::GetCurrentVariant(const std::string& category) const {
    return customizationController_.GetCustomization(characterId_, category);
}

bool Character::HasCustomisation(const CharacterCustomization& customization) const {
    const OptionalId chosen = GetCurrentVariant(customization.category);
    // A missing choice and an empty one both mean that nothing was chosen, and then the default
    // counts as worn. Otherwise only the look with exactly the chosen id does.
    return chosen.value_or("").empty() ? customization.isDefault : chosen == customization.id;
}

std::vector<const CharacterCustomization*> Character::IterateActiveCustomisations() const {
    std::vector<const CharacterCustomization*> active;
    if (configuration_)
        for (const CharacterCustomization& customization : configuration_->customizations)
            if (HasCustomisation(customization)) active.push_back(&customization);
    return active;
}

std::vector<SharedCustomizable> Character::FindAllUserSelectableCustomizables() const {
    std::vector<SharedCustomizable> found;
    if (!configuration_) return found;
    for (const auto& customizable : configuration_->Customizables())
        for (const SharedVariation& variation : customizable->Variations())
            if (variation->IsUserSelectable()) {
                found.push_back(customizable);
                // One selectable variation is enough. Without the break, a customizable with three
                // of them would be listed three times.
                break;
            }
    return found;
}

void Character::StoreDefaultsAndSuccessors() {
    if (!configuration_) return;
    for (const CharacterCustomization& customization : configuration_->customizations) {
        const std::string chosen = GetCurrentVariant(customization.category).value_or("");
        // If "coat_1" is chosen and "coat_2" has it as its formerId, "coat_2" is stored. The
        // formerId is only compared when there is a choice, so an empty formerId can't match an
        // empty choice.
        if (chosen.empty() ? customization.isDefault : chosen == customization.formerId)
            customizationController_.AddCustomization(characterId_, customization);
    }
}

// Called for the changes of all people and things; the ids show whether this person is meant.
void Character::OnCustomizationChanged(const OptionalId& oldVariationId,
                                       const OptionalId& newVariationId) {
    if (!configuration_) return;
    const auto find = [&](const OptionalId& id) {
        // Gives null for a missing id and for one that isn't in this person's configuration.
        return id ? configuration_->TryGetCustomisation(*id) : nullptr;
    };
    // The old look is reported before the new one, so listeners can take it off first.
    if (const CharacterCustomization* const old = find(oldVariationId))
        CustomizationRemoved.Raise(*this, *old);
    if (const CharacterCustomization* const added = find(newVariationId))
        CustomizationAdded.Raise(*this, *added);
    else if (oldVariationId)
        StoreDefaultsAndSuccessors();
}
