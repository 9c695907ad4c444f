/*
 * Plays a reaction when the player selects a look for a placed person. The constructor connects
 * React to the selection event; React filters the choice, finds the person it belongs to and
 * passes the person's id and the category on to the animation controller.
 */
#include "CharacterReactionController.h"

#include "engine/node/node.h"
#include "story/characters/animation/ICharacterAnimationController.h"
#include "story/characters/loading/ICharacterPlacementController.h"
#include "story/characters/model/CharacterCustomizationConfiguration.h"
#include "story/customization/choosing/IChooseCustomizationFlowEvents.h"
#include "story/customization/core/ICustomizable.h"

// False for looks that only take something off. Nobody reacts to those.
static bool HasVisibleElements(const Node* person, const std::string& variationId) {
    // Without a person, a sheet or an entry for this variation, nothing proves that the look is
    // empty, so it counts as visible. Only a known look with no elements gives false.
    const auto* const sheet =
        person ? person->Find<CharacterCustomizationConfiguration>() : nullptr;
    const auto* const own = sheet ? sheet->TryGetCustomisation(variationId) : nullptr;
    return !own || !own->elementIds.empty();
}

CharacterReactionController::CharacterReactionController(
    IChooseCustomizationFlowEvents& chooseCustomizationFlowEvents,
    ICharacterAnimationController& characterAnimationController,
    const ICharacterPlacementController& characterPlacementController)
    : characterAnimationController_(characterAnimationController),
      characterPlacementController_(characterPlacementController),
      selectionChanged_(chooseCustomizationFlowEvents.CustomizationSelectionChanged.Connect(
          [this](const ChosenCustomization& chosen) { React(chosen); })) {}

// Finds the person by the customizable's id: "WrennaHair" belongs to Wrenna.
void CharacterReactionController::React(const ChosenCustomization& chosen) const {
    // Null if there is no customizable or it has no category. Without a category no reaction could
    // be chosen.
    const auto* const part =
        dynamic_cast<const ICustomizableWithCategory*>(chosen.customizable.get());
    const std::string variationId = chosen.variationId.value_or("");
    if (chosen.openedBy != OpenedBy::Player || variationId.empty() || !part) return;
    // Empty ids are skipped because every string contains the empty one. The first match ends the
    // search, so a choice sets off at most one reaction.
    for (const auto& [id, person] : characterPlacementController_.IteratePlacedCharacters())
        if (!id.empty() && part->Id().contains(id) && HasVisibleElements(person, variationId))
            return characterAnimationController_.PlayReactionAnimation(
                id, part->Category(), CharacterReactionType::CustomizationSelection);
}
