// Everything that animates people, for the whole game.
#pragma once
#include "CharacterAnimationController.h"
#include "CharacterAnimationCurves.h"
#include "StrippedAnimationLoader.h"

class CharacterAnimationSystem {
    CharacterAnimatorRegistry registry_;
    CharacterAnimatorHandler handler_{registry_};

public:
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
