// Makes people react to what the player tries on them. In scenes they don't, because scenes have
// their own animations.
#pragma once
#include "foundation/events/event.h"

// Declares the listener that turns a customization choice into a reaction, and the small system
// that holds it for the container. The listener does its work through its event connection, so
// nobody calls it directly; it only has to be kept alive along with the three services it refers
// to.
struct ChosenCustomization;
struct ICharacterAnimationController;
struct ICharacterPlacementController;
struct IChooseCustomizationFlowEvents;

class CharacterReactionController {
public:
    CharacterReactionController(IChooseCustomizationFlowEvents& chooseCustomizationFlowEvents,
                                ICharacterAnimationController& characterAnimationController,
                                const ICharacterPlacementController& characterPlacementController);

private:
    void React(const ChosenCustomization& chosen) const;

    ICharacterAnimationController& characterAnimationController_;
    const ICharacterPlacementController& characterPlacementController_;
    // Declared last, so that the references used by React are bound before the event is connected,
    // and the connection is the first member to be destroyed.
    const Connection selectionChanged_;
};

struct CharacterReactionsSystem {
    CharacterReactionsSystem(IChooseCustomizationFlowEvents& chooseCustomizationFlowEvents,
                             ICharacterAnimationController& characterAnimationController,
                             const ICharacterPlacementController& characterPlacementController)
        : characterReactionController(chooseCustomizationFlowEvents, characterAnimationController,
                                      characterPlacementController) {}
    CharacterReactionController characterReactionController;
};
