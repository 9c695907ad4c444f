// A record of scenes: something gets another look, and the player does it with his own finger.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/fiber.h"
#include "story/actions/ActionLogic.h"
#include "story/customization/scenes/ICustomizationAction.h"

struct ICustomizablesRegistry;
struct ICustomizationModel;
struct ICustomizationTransitionAnimator;
struct ICustomizationTransitionController;

struct InteractiveChangeCustomizationActionData : ActionData, ICustomizationAction {
    std::string CustomizableId;
    OptionalId VariationId;
    OptionalId InteractionType;           // "InteractiveCustomizationPaint" and so on
    std::string Text;                     // one short line; may be empty
    float DifferencesTolerance = 0.015f;  // from 0 to 1: what differs by less is the same

    // Only in the copy that a play makes for itself.
    EnumeratorResult<std::shared_ptr<ICustomizationTransitionAnimator>> AnimatorHandle;
    bool InterruptedSkip = false;  // a skip has stopped here

    void Members(MemberList& m) override;
    std::vector<std::string> CustomizableIds() const override { return {CustomizableId}; }
    const OptionalId* ChangesTo() const override { return &VariationId; }
    bool CanSkip() const;
};

class InteractiveChangeCustomizationActionLogic final
    : public ActionLogic<InteractiveChangeCustomizationActionData> {
public:
    InteractiveChangeCustomizationActionLogic(
        const ICustomizablesRegistry& customizablesRegistry,
        ICustomizationModel& customizationModel,
        ICustomizationTransitionController& transitionController)
        : customizablesRegistry_(customizablesRegistry),
          customizationModel_(customizationModel),
          transitionController_(transitionController) {}

    Routine Run(const Data& data, ActionRun& run) override;
    bool CanSkip(const Data& data, ActionRun& run) override;
    // For the player's hand, which is just when it can be skipped.
    bool Waits(const Data& data, ActionRun& run) override { return CanSkip(data, run); }
    void OnSkip(const Data& data, ActionRun& run) override;
    void OnInterruptedSkip(const Data& data, ActionRun& run) override;

private:
    const ICustomizablesRegistry& customizablesRegistry_;
    ICustomizationModel& customizationModel_;
    ICustomizationTransitionController& transitionController_;
};
