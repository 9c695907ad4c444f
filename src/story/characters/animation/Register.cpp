/*
 * Tells the container how to build the animation services, and the component registry under which
 * names the node components and the curve library are known. These are two separate functions:
 * services are built from the interfaces they ask for, while components such as CharacterAnimator
 * are registered by a name.
 */
#include "CharacterAnimationCommands.h"
#include "CharacterAnimationSystem.h"
#include "CharacterBlinkAnimator.h"
#include "CharacterRootMotion.h"
#include "SpeakingLips.h"
#include "analytics/events/IAnalytics.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"
#include "foundation/console/commands.h"
#include "story/cutscenes/IPauseController.h"

void RegisterCharacterAnimation(Container& c) {
    constexpr auto name = "CharacterAnimationSystemBuilder";
    c.Add<CharacterAnimationSystem, IPauseController, ICharacterAnimationClipLoader, IAnalytics>(
        name);
    // The controller is a member of the system, so it is offered under its interface instead of
    // being added as a class of its own. The commands and SpeakingLips below ask for it.
    c.Provides(name, &CharacterAnimationSystem::characterAnimationController)
        .As<ICharacterAnimationController>();
    c.Provides(name, &CharacterAnimationSystem::characterAnimationCurves)
        .As<ICharacterAnimationCurves>();
    c.AddClass<CharacterAnimationCommands, Commands, ICharacterAnimationController>(
        "CharacterAnimationCommands");
    c.AddClass<SpeakingLips, IDialogControllerEvents, ICharacterAnimationController>(
        "SpeakingLips");
}

void RegisterCharacterAnimationClasses() {
    RegisterComponent<CharacterAnimator>("CharacterAnimator");
    RegisterComponent<StrippedAnimationLoader>("StrippedAnimationLoader");
    RegisterComponent<CharacterBlinkAnimator>("CharacterBlinkAnimator");
    RegisterComponent<CharacterRootMotion>("CharacterRootMotion");
    RegisterData<AnimationCurveLibrary>(AnimationCurveLibrary::path);
}
