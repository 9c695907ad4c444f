#include "CharacterCustomizationTransitionAnimator.h"
#include "boot/di/Container.h"
#include "engine/motion/particles.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"

void RegisterPeopleReveals(Container& c) {
    c.AddClass<PeopleRevealServices, ICharacterPlacementController, RevealCharacterController,
               RevealOverlayController, ISecondaryLocationCamera, ILocationSwitcher,
               IRevealAttachmentController>("PeopleRevealServices");
    c.Add<CharacterCustomizationTransitionsSystem,
          ICustomizationTransitionAnimatorFactoryController, PeopleRevealServices>(
        "CharacterCustomizationTransitionsSystem");
}

void RegisterPeopleRevealClasses() {
    RegisterComponent<CharacterTransitionEffectParticles>("CharacterTransitionEffectParticles");
    RegisterComponent<HairColourParticles>("HairColourParticles");
    RegisterData<CharacterCustomizationTransitionDatabase>(
        CharacterCustomizationTransitionDatabase::path);
}
