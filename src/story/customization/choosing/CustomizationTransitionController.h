/*
 * Turns changes of customizables into animated transitions, either for a whole group compared with
 * a snapshot or for one given transition. The factory controller picks an animator for each
 * change, and the transition controller decides when the model gets the old and the new variation.
 */
#pragma once
#include "ICustomizationTransitionController.h"

struct ICustomizationModel;

class CustomizationTransitionAnimatorFactoryController final
    : public ICustomizationTransitionAnimatorFactoryController {
public:
    void RegisterFactory(ICustomizationTransitionAnimatorFactory& factory) override {
        factories_.push_back(&factory);
    }
    std::shared_ptr<ICustomizationTransitionAnimator> TryGetAnimator(
        const CustomizationTransition& transition) const override;

private:
    /* Not owned. The factories must outlive this list, which is asked in the order of
       registration. */
    std::vector<ICustomizationTransitionAnimatorFactory*> factories_;
};

class CustomizationTransitionController final : public ICustomizationTransitionController {
public:
    CustomizationTransitionController(
        ICustomizationModel& customizationModel,
        const ICustomizationTransitionAnimatorFactoryController& animators)
        : customizationModel_(customizationModel), animators_(animators) {}

    Routine TransitionCustomizables(std::vector<SharedCustomizable> customizables,
                                    std::shared_ptr<ICustomizationSnapshot> snapshot,
                                    float delayBeforeChange, OptionalId overrideAnimator,
                                    const ActionData* fromAction) override;
    Routine TransitionCustomizable(
        CustomizationTransition transition,
        EnumeratorResult<std::shared_ptr<ICustomizationTransitionAnimator>> animatorHandle)
        override;

private:
    struct Effects;
    /* Expects the new variation to be in the model already. If there is an animator, it puts the
       old one back and adds the pending change to the effects. */
    void PostponeChange(Effects& effects, const CustomizationTransition& transition);

    ICustomizationModel& customizationModel_;
    const ICustomizationTransitionAnimatorFactoryController& animators_;
};
