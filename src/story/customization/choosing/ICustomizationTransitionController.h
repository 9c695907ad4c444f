// Shows a change in the place with an effect, such as a whirl around somebody or a wipe over a
// sofa. Other rooms add the effects.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"
#include "foundation/values/optional_id.h"
#include "story/customization/core/SharedCustomizable.h"

#include <functional>
#include <string>
#include <vector>

struct ActionData;
struct ICustomizationSnapshot;

struct ICustomizationTransitionAnimator {
    virtual ~ICustomizationTransitionAnimator() = default;
    // The animator calls this once, at the moment when the new look must be there.
    std::function<void()> ApplyToModel;

    virtual Routine PlaySwapAnimation() = 0;      // up to and including the change
    virtual Routine PlayPostSwapAnimation() = 0;  // what follows the change
    virtual void CleanUp() = 0;
    virtual const std::string& EffectID() const = 0;  // animators with the same id share one effect
    virtual bool IsSkippable() const = 0;
};

struct CustomizationTransition {
    SharedCustomizable customizable;
    OptionalId fromVariation, toVariation;
    OptionalId overrideAnimator;             // the name of an effect; without it, the usual one
    const ActionData* fromAction = nullptr;  // the record of the scene that asked for it, or null
};

struct ICustomizationTransitionAnimatorFactory {
    virtual ~ICustomizationTransitionAnimatorFactory() = default;
    // Null if this factory has no effect for the change. Only call this to play the effect: the one
    // for walls and fabrics already notes the change here, and would repeat it in the next wipe.
    virtual std::shared_ptr<ICustomizationTransitionAnimator> CreateAnimator(
        const CustomizationTransition& transition) = 0;
};

struct ICustomizationTransitionAnimatorFactoryController {
    virtual ~ICustomizationTransitionAnimatorFactoryController() = default;
    // The caller keeps ownership. The first factory that returns an animator wins.
    virtual void RegisterFactory(ICustomizationTransitionAnimatorFactory& factory) = 0;
    virtual std::shared_ptr<ICustomizationTransitionAnimator> TryGetAnimator(
        const CustomizationTransition& transition) const = 0;
};

struct ICustomizationTransitionController {
    virtual ~ICustomizationTransitionController() = default;
    // Shows everything that has changed since the snapshot, one effect after another. Even if this
    // is cut short, the new look is applied.
    virtual Routine TransitionCustomizables(std::vector<SharedCustomizable> customizables,
                                            std::shared_ptr<ICustomizationSnapshot> snapshot,
                                            float delayBeforeChange,  // seconds, before each effect
                                            OptionalId overrideAnimator,
                                            const ActionData* fromAction) = 0;
    // The handle has the animator while it runs. If there is no animator, this changes nothing.
    virtual Routine TransitionCustomizable(
        CustomizationTransition transition,
        EnumeratorResult<std::shared_ptr<ICustomizationTransitionAnimator>> animatorHandle) = 0;
};
