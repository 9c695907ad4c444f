/*
 * Each registry here keeps a list of entries and combines their answers into one, by a rule of its
 * own. Validation goes on until an entry refuses, visibility needs a single yes, and availability
 * needs a yes from every provider. Buttons and pooled buttons come from the first entry that
 * delivers one, with a default asked after the others. Loops that can be suspended use an index
 * and read the size again on each pass, because an entry may be registered in the meantime.
 */
#include "CustomizationRegistries.h"

#include "engine/node/node.h"
#include "story/customization/core/ICustomizationModel.h"

#include <algorithm>

Routine ChosenCustomizationValidatorRegistry::ValidateSelection(
    SharedCustomizable customizable, SharedVariation variation,
    EnumeratorResult<ChosenCustomizationValidatorResult> result) {
    // With no validators, or if none of them changes the result, the selection passes.
    result.value = ChosenCustomizationValidatorResult::Passed;
    for (std::size_t i = 0; i < validators_.size(); ++i) {
        co_yield validators_[i]->ValidateSelection(customizable, variation, result);
        if (result.value != ChosenCustomizationValidatorResult::Passed) co_return;
    }
}

// ---------------------------------------------------------------- buttons of variations
void CustomizableVariationButtonFactoryRegistry::Register(
    ICustomizableVariationButtonFactory& factory) {
    // Keeps the highest order first. With 10, 5 and 5 in the list, a new 7 goes before the first
    // 5, and a new 5 goes to the end, because only a lower order stops the search.
    const auto next = std::ranges::find_if(
        factories_, [&](const auto* other) { return other->Order() < factory.Order(); });
    factories_.insert(next, &factory);
}

std::unique_ptr<Node> CustomizableVariationButtonFactoryRegistry::TryCreateButton(
    const SharedCustomizable& customizable, const SharedVariation& variation) {
    for (ICustomizableVariationButtonFactory* const factory : factories_) {
        // An exclusion ends the search without a button, so not even the default factory is asked.
        // It has no effect if a factory earlier in the list has already made one.
        if (factory->IsExcluded(customizable, variation)) return nullptr;
        if (auto button = factory->TryCreateButton(customizable, variation)) return button;
    }
    return defaultFactory_.TryCreateButton(customizable, variation);
}

// ---------------------------------------------------------------- visibility and availability
bool CustomizableButtonVisibilityRegistry::IsVisible(const std::string& customizableId,
                                                     CustomizableType type) const {
    // Without handlers, nothing is visible.
    return std::ranges::any_of(handlers_, [&](const ICustomizableButtonVisibilityHandler* handler) {
        return handler->IsVisible(customizableId, type);
    });
}

bool CustomizationModelCustomizableButtonVisibilityChecker::IsVisible(
    const std::string& customizableId, CustomizableType) const {
    return customizationModel_.IsCustomizableUserEditable(customizableId);
}

bool CustomizationAvailabilityProviderRegistry::All(Question question,
                                                    const SharedCustomizable& customizable,
                                                    const SharedVariation& variation) const {
    // Without providers the answer is yes, and the first no ends the search.
    return std::ranges::all_of(providers_, [&](const ICustomizationAvailabilityProvider* provider) {
        return (provider->*question)(customizable, variation);
    });
}

// ---------------------------------------------------------------- buttons in the place
Routine CustomizableButtonPoolRegistry::LoadPool() {
    co_yield defaultPool_.LoadPool();
    for (std::size_t i = 0; i < buttonPools_.size(); ++i) co_yield buttonPools_[i]->LoadPool();
}

CustomizableButton* CustomizableButtonPoolRegistry::Create(
    ICustomizableVisualizer& customizableVisualizer) {
    for (ICustomizableButtonPool* const pool : buttonPools_)
        if (CustomizableButton* const button = pool->Create(customizableVisualizer)) return button;
    return defaultPool_.Create(customizableVisualizer);
}

bool CustomizableButtonPoolRegistry::Destroy(CustomizableButton& button) {
    // Stops at the first pool that returns true, so the pools after it, and then the default one,
    // aren't asked.
    return std::ranges::any_of(
               buttonPools_,
               [&](ICustomizableButtonPool* pool) { return pool->Destroy(button); }) ||
           defaultPool_.Destroy(button);
}
