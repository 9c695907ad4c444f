/*
 * Chooses the rule that decides how many icons fly for an item. Modifiers are asked in the order
 * of their registration, and the first that accepts the item decides alone; the default steps in
 * only if none does. Without either, the amount stays unchanged.
 */
#include "AmountToSpawnModifiers.h"

#include "foundation/collections/contains.h"

#include <stdexcept>

void AmountToSpawnModifierWithRegistry::Register(const IAmountToSpawnModifier& modifier) {
    // Compares addresses, so two objects of the same type can both be registered.
    if (Contains(modifiers_, &modifier))
        throw std::invalid_argument("The modifier has been already registered");
    modifiers_.push_back(&modifier);
}

void AmountToSpawnModifierWithRegistry::RegisterDefault(const IAmountToSpawnModifier& modifier) {
    if (default_) throw std::invalid_argument("The default modifier has been already registered");
    default_ = &modifier;
}

const IAmountToSpawnModifier* AmountToSpawnModifierWithRegistry::Find(
    std::string_view gameItemId) const {
    for (const IAmountToSpawnModifier* const modifier : modifiers_)
        if (modifier->CanModifyAmountOf(gameItemId)) return modifier;
    return default_;
}

int AmountToSpawnModifierWithRegistry::ModifyAmountOf(std::string_view gameItemId,
                                                      int originalAmount) const {
    const IAmountToSpawnModifier* const modifier = Find(gameItemId);
    return modifier ? modifier->ModifyAmountOf(gameItemId, originalAmount) : originalAmount;
}
