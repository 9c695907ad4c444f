/*
 * Registers the reaction system with the container, and the reaction component and settings with
 * the component registry. The settings use the same path constant that
 * CharacterReactionSettings::Get looks up, so the two can't drift apart.
 */
#include "CharacterReactionController.h"
#include "CharacterReactions.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"
#include "story/characters/animation/ICharacterAnimationController.h"
#include "story/characters/loading/ICharacterPlacementController.h"
#include "story/customization/choosing/IChooseCustomizationFlowEvents.h"

void RegisterCharacterReactions(Container& c) {
    c.AddClass<CharacterReactionsSystem, IChooseCustomizationFlowEvents,
               ICharacterAnimationController, ICharacterPlacementController>(
        "CharacterReactionsSystem");
}

void RegisterCharacterReactionClasses() {
    RegisterComponent<CharacterReactionConfiguration>("CharacterReactionConfiguration");
    RegisterData<CharacterReactionSettings>(CharacterReactionSettings::path);
}
