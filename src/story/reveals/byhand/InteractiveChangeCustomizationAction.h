// A record of scenes that changes the look of something, and lets the player do it by hand.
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
    float DifferencesTolerance = 0.015f;  // from 0 to 1: smaller differences are ignored

    // Only set in the copy that each run makes of the record.
    EnumeratorResult<std::shared_ptr<ICustomizationTransitionAnimator>> AnimatorHandle;
    bool InterruptedSkip = false;  // a skip has stopped here

    void Members(MemberList& m) override;
    std::vector<std::string> CustomizableIds() const override { return {CustomizableId}; }
    const OptionalId* GetNewVariation() const override { return &VariationId; }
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
    // The record can be skipped exactly while it waits for the player.
    bool IsWaiting(const Data& data, ActionRun& run) override { return CanSkip(data, run); }
    void OnSkip(const Data& data, ActionRun& run) override;
    void OnInterruptedSkip(const Data& data, ActionRun& run) override;

private:
    const ICustomizablesRegistry& customizablesRegistry_;
    ICustomizationModel& customizationModel_;
    ICustomizationTransitionController& transitionController_;
};
