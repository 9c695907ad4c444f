// Has a change show itself in the place, instead of simply being there: a reveal around somebody, a
// wipe over a sofa. Other rooms bring the effects.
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
    // Called by the animator, once, at the moment at which the new look has to be there.
    std::function<void()> ApplyToModel;

    virtual Routine PlaySwapAnimation() = 0;      // up to the new look and with it
    virtual Routine PlayPostSwapAnimation() = 0;  // what follows
    virtual void CleanUp() = 0;
    virtual const std::string& EffectID() const = 0;  // those with the same one share one effect
    virtual bool IsSkippable() const = 0;
};

struct CustomizationTransition {
    SharedCustomizable customizable;
    OptionalId fromVariation, toVariation;
    OptionalId overrideAnimator;             // the name of one; none: the usual one
    const ActionData* fromAction = nullptr;  // the record of a scene that wants it, or none
};

struct ICustomizationTransitionAnimatorFactory {
    virtual ~ICustomizationTransitionAnimatorFactory() = default;
    // None: it doesn't animate this kind of thing.
    virtual std::shared_ptr<ICustomizationTransitionAnimator> CreateAnimator(
        const CustomizationTransition& transition) = 0;
};

struct ICustomizationTransitionAnimatorFactoryController {
    virtual ~ICustomizationTransitionAnimatorFactoryController() = default;
    // The caller keeps it. The first one that answers wins.
    virtual void RegisterFactory(ICustomizationTransitionAnimatorFactory& factory) = 0;
    virtual std::shared_ptr<ICustomizationTransitionAnimator> TryGetAnimator(
        const CustomizationTransition& transition) const = 0;
};

struct ICustomizationTransitionController {
    virtual ~ICustomizationTransitionController() = default;
    // Everything that has changed since the snapshot: one effect after another. However this ends,
    // the new look is there.
    virtual Routine TransitionCustomizables(std::vector<SharedCustomizable> customizables,
                                            std::shared_ptr<ICustomizationSnapshot> snapshot,
                                            float delayBeforeChange,  // seconds, for each effect
                                            OptionalId overrideAnimator,
                                            const ActionData* fromAction) = 0;
    // The caller sees the animator as long as it runs. Without one nothing is changed.
    virtual Routine TransitionCustomizable(
        CustomizationTransition transition,
        EnumeratorResult<std::shared_ptr<ICustomizationTransitionAnimator>> animatorHandle) = 0;
};
