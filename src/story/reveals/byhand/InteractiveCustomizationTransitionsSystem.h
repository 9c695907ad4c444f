// Sets up the changes that players make by hand.
#pragma once
#include "InteractiveCustomizationTransitionAnimator.h"

struct InteractiveCustomizationTransitionsSystem {
    InteractiveCustomizationTransitionsSystem(
        ICustomizationTransitionAnimatorFactoryController& factoryController,
        IPauseController& pauseController, ILocationCamera& locationCamera, IViewStack& viewStack,
        IDeviceTier& deviceTier, ICharacterAnimationController& characterAnimationController,
        LookPreloader& looks)
        : animatorFactory({pauseController, locationCamera, viewStack, deviceTier,
                           characterAnimationController, looks}) {
        factoryController.RegisterFactory(animatorFactory);
    }
    InteractiveCustomizationTransitionAnimatorFactory animatorFactory;
};
