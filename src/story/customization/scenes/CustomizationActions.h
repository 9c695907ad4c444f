// Scenes can let the player choose, change something themselves, and check what was chosen.
#pragma once
#include "ChooseCustomizationActionData.h"
#include "story/actions/ActionLogic.h"
#include "story/actions/ConditionLogic.h"
#include "story/customization/choosing/IChooseCustomizationFlowEvents.h"

struct IChooseCustomizationFlowFactory;
struct ICustomizableSelectionAnimatorController;
struct ICustomizablesRegistry;
struct ICustomizationModel;
struct ICustomizationSnapshotFactory;
struct ICustomizationTransitionController;
struct IFlowStack;
struct IPropVisualizerController;

struct ChangeCustomizationActionData : ParallelActionData, ICustomizationAction {
    std::string CustomizableId;
    OptionalId VariationId;
    bool AnimateTransition = false;
    OptionalId CustomTransition;  // the name of an effect, in place of the usual one

    void Members(MemberList& m) override;
    std::vector<std::string> CustomizableIds() const override { return {CustomizableId}; }
    const OptionalId* GetNewVariation() const override { return &VariationId; }
};

// True if the customizable has this variation. IsExclusive reverses that.
struct CustomizableConditionData : ConditionData {
    std::string CustomizableId;
    OptionalId VariationId;
    bool IsExclusive = false;

    void Members(MemberList& m) override;
};

class ChooseCustomizationActionLogic final : public ActionLogic<ChooseCustomizationActionData> {
public:
    ChooseCustomizationActionLogic(IFlowStack& flowStack,
                                   IChooseCustomizationFlowFactory& flowFactory,
                                   const ICustomizablesRegistry& customizablesRegistry,
                                   ICustomizationModel& customizationModel,
                                   IChooseCustomizationFlowEvents& events)
        : flowStack_(flowStack),
          flowFactory_(flowFactory),
          customizablesRegistry_(customizablesRegistry),
          customizationModel_(customizationModel),
          events_(events) {}

    // True only if the customizable doesn't exist, because then there is nothing to ask.
    bool CanSkip(const ChooseCustomizationActionData& data, ActionRun& run) override;
    Routine Run(const ChooseCustomizationActionData& data, ActionRun& run) override;
    bool IsWaiting(const ChooseCustomizationActionData&, ActionRun&) override { return true; }

private:
    IFlowStack& flowStack_;
    IChooseCustomizationFlowFactory& flowFactory_;
    const ICustomizablesRegistry& customizablesRegistry_;
    ICustomizationModel& customizationModel_;
    IChooseCustomizationFlowEvents& events_;
};

class ChangeCustomizationActionLogic final : public ActionLogic<ChangeCustomizationActionData> {
public:
    struct Services {
        Services(IChooseCustomizationFlowEvents& events, IPropVisualizerController& props,
                 const ICustomizableSelectionAnimatorController& animators,
                 ICustomizationTransitionController& transitions,
                 ICustomizationSnapshotFactory& snapshots)
            : chooseCustomizationFlowEvents(events),
              propVisualizerController(props),
              animatorController(animators),
              transitionController(transitions),
              snapshotFactory(snapshots) {}

        IChooseCustomizationFlowEvents& chooseCustomizationFlowEvents;
        IPropVisualizerController& propVisualizerController;
        const ICustomizableSelectionAnimatorController& animatorController;
        ICustomizationTransitionController& transitionController;
        ICustomizationSnapshotFactory& snapshotFactory;
        bool showsEffects = true;  // false in widgets, because effects belong to the place
    };
    ChangeCustomizationActionLogic(const ICustomizablesRegistry& customizablesRegistry,
                                   ICustomizationModel& customizationModel,
                                   const Services& services)
        : customizablesRegistry_(customizablesRegistry),
          customizationModel_(customizationModel),
          services_(services) {}

    bool IsUserSkippable() const override { return false; }
    Routine Run(const ChangeCustomizationActionData& data, ActionRun& run) override;

private:
    struct Change {
        SharedCustomizable customizable;
        OptionalId variationId;
    };
    Routine RunParallelChanges(const ChangeCustomizationActionData* data, Change first);
    Routine ChangeTogether(std::vector<Change> changes, OptionalId customTransition);
    Routine ChangeOne(const ChangeCustomizationActionData* data, Change change);
    Routine WaitForPropVisualizers();
    void Begin(const SharedCustomizable& customizable);
    std::function<void()> End(const SharedCustomizable& customizable);

    const ICustomizablesRegistry& customizablesRegistry_;
    ICustomizationModel& customizationModel_;
    const Services services_;
    // Parallel changes with effects are shown together: the first one shows them all.
    std::vector<Change> parallelChanges_;
    bool isInParallelAnimationFlow_ = false;
};

class CustomizableConditionLogic final : public ConditionLogic<CustomizableConditionData> {
public:
    explicit CustomizableConditionLogic(const ICustomizationModel& customizationModel)
        : customizationModel_(customizationModel) {}
    bool AssessCondition(const CustomizableConditionData& data) override;

private:
    const ICustomizationModel& customizationModel_;
};

// For scenes outside the story, such as those in widgets. They only change the customizables and
// choices that are passed in here.
struct ICustomizationsActionsRegisterLogic {
    virtual ~ICustomizationsActionsRegisterLogic() = default;
    // Keep the result for as long as the registry is used.
    [[nodiscard]] virtual std::unique_ptr<IActionLogic> RegisterLogic(
        IActionLogicRegistry& registry, const ICustomizablesRegistry& customizablesRegistry,
        ICustomizationModel& customizationModel) = 0;
};

class CustomizationsActionsRegisterLogic final : public ICustomizationsActionsRegisterLogic {
public:
    explicit CustomizationsActionsRegisterLogic(
        const ChangeCustomizationActionLogic::Services& services)
        : services_(ignoredEvents_, services.propVisualizerController, services.animatorController,
                    services.transitionController, services.snapshotFactory) {
        services_.showsEffects = false;
    }
    std::unique_ptr<IActionLogic> RegisterLogic(IActionLogicRegistry& registry,
                                                const ICustomizablesRegistry& customizablesRegistry,
                                                ICustomizationModel& customizationModel) override;

private:
    IChooseCustomizationFlowEvents ignoredEvents_;  // so the player's screens aren't notified
    ChangeCustomizationActionLogic::Services services_;
};
