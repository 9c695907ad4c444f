/*
 * Remembers which variations a group of customizables had when the snapshot was made, so that
 * changes written to the model while the player tries things out can be undone. The model always
 * holds the current look, and the snapshot only the initial one. Restoring writes the initial look
 * back, while applying leaves the variations alone.
 */
#include "CustomizationSnapshot.h"

#include "story/customization/core/ICustomizable.h"
#include "story/customization/core/ICustomizationModel.h"

CustomizationSnapshot::CustomizationSnapshot(std::vector<SharedCustomizable> customizables,
                                             ICustomizationModel& customizationModel)
    : customizables_(std::move(customizables)), customizationModel_(customizationModel) {
    // Goes through the member, because the parameter has already been moved from. A missing
    // variation is stored as null, so Restore writes null for it.
    for (const SharedCustomizable& one : customizables_)
        storedVariations_[one->Id()] =
            customizationModel_.TryGetVariation(one->Id()).value_or(std::nullopt);
}

void CustomizationSnapshot::Restore() {
    for (const auto& [id, variation] : storedVariations_)
        customizationModel_.SetVariation(id, variation);
}

// A customizable that isn't part of the snapshot is set to null and not left as it is.
void CustomizationSnapshot::RestoreCustomizable(const ICustomizable& customizable) {
    const auto stored = storedVariations_.find(customizable.Id());
    customizationModel_.SetVariation(
        customizable.Id(), stored != storedVariations_.end() ? stored->second : std::nullopt);
}

void CustomizationSnapshot::Apply() {
    for (const SharedCustomizable& one : customizables_)
        customizationModel_.UnlockCustomizableForUserEditing(one->Id());
}

OptionalId CustomizationSnapshot::GetInitialVariationId(const ICustomizable& customizable) const {
    const auto stored = storedVariations_.find(customizable.Id());
    return stored != storedVariations_.end() ? stored->second : "";
}

OptionalId CustomizationSnapshot::GetCurrentVariationId(const ICustomizable& customizable) const {
    return customizationModel_.TryGetVariation(customizable.Id()).value_or("");
}
