// Creates the services that animate people in the story.
#pragma once
#include "CharacterAnimationController.h"
#include "CharacterAnimationCurves.h"
#include "StrippedAnimationLoader.h"

class CharacterAnimationSystem {
    // It is declared before handler_ and characterAnimationController because both take a
    // reference to it in their constructors. Members are built in order of declaration and
    // destroyed in reverse, so the registry outlives them.
    CharacterAnimatorRegistry registry_;
    CharacterAnimatorHandler handler_{registry_};

public:
    // characterAnimationCurves takes no arguments, so it is default-built between the two members
    // initialized here.
    CharacterAnimationSystem(IPauseController& pauseController,
                             ICharacterAnimationClipLoader& characterAnimationClipLoader,
                             IAnalytics& analytics)
        : characterAnimationController(registry_, pauseController, analytics, "main"),
          clipLoaderController_(characterAnimationClipLoader) {}

    CharacterAnimationController characterAnimationController;
    CharacterAnimationCurves characterAnimationCurves;

private:
    const StrippedAnimationLoaderController clipLoaderController_;
};
