#include "CustomizationActions.h"

#include "foundation/time/clock.h"
#include "story/customization/choosing/ChooseCustomizationFlow.h"
#include "story/customization/choosing/CustomizableSelectionAnimatorController.h"
#include "story/customization/choosing/ICustomizationSnapshot.h"
#include "story/customization/choosing/ICustomizationTransitionController.h"
#include "story/customization/core/ICustomizable.h"
#include "story/customization/core/ICustomizablesRegistry.h"
#include "story/customization/core/ICustomizationModel.h"
#include "story/props/IPropVisualizerController.h"

#include <algorithm>

static constexpr float secondsBeforeTogether = 0.1f;

void ChooseCustomizationActionData::Members(MemberList& m) {
    ActionData::Members(m);
    m("id", CustomizableId);
    m("wt", WaitForTransition);
    m("at", AnimateTransition);
    m("ct", CustomTransition);
    m("ac", AdditionalCustomizables);
}

std::vector<std::string> ChooseCustomizationActionData::CustomizableIds() const {
    std::vector<std::string> ids{CustomizableId};
    ids.insert(ids.end(), AdditionalCustomizables.begin(), AdditionalCustomizables.end());
    return ids;
}

void ChangeCustomizationActionData::Members(MemberList& m) {
    ParallelActionData::Members(m);
    m("customizableId", CustomizableId);
    m("variationId", VariationId);
    m("at", AnimateTransition);
    m("ct", CustomTransition);
}

void CustomizableConditionData::Members(MemberList& m) {
    m("customizableId", CustomizableId);
    m("variationId", VariationId);
    m("exclusive", IsExclusive);
}

bool CustomizableConditionLogic::AssessCondition(const CustomizableConditionData& data) {
    const OptionalId stored =
        customizationModel_.TryGetVariation(data.CustomizableId).value_or(std::nullopt);
    return (data.VariationId == stored) != data.IsExclusive;
}

// ---------------------------------------------------------------- the player chooses
bool ChooseCustomizationActionLogic::CanSkip(const ChooseCustomizationActionData& data,
                                             ActionRun&) {
    return !customizablesRegistry_.TryGetCustomizableFromId(data.CustomizableId);
}

Routine ChooseCustomizationActionLogic::Run(const ChooseCustomizationActionData& data,
                                            ActionRun& run) {
    const SharedCustomizable customizable =
        customizablesRegistry_.TryGetCustomizableFromId(data.CustomizableId);
    if (!customizable) {
        // The customizable is missing, perhaps because its file is damaged. Unlocks it, so that the
        // player can choose without a scene once it's there again.
        customizationModel_.UnlockCustomizableForUserEditing(data.CustomizableId);
        co_return;
    }
    if (run.isSkipping) co_return;
    while (flowStack_.IsFlowInStack<ChooseCustomizationFlow>()) co_yield NextStep;

    ChooseCustomizationFlowParameters parameters;
    if (data.AnimateTransition) parameters.CustomTransition = data.CustomTransition;
    parameters.ForcedCustomizables = {customizable};
    for (const std::string& id : data.AdditionalCustomizables)
        if (SharedCustomizable other = customizablesRegistry_.TryGetCustomizableFromId(id))
            parameters.ForcedCustomizables.push_back(std::move(other));

    const auto flow = flowFactory_.CreateFlow(customizable, std::move(parameters));
    if (data.WaitForTransition) {
        co_yield flowStack_.PushAndWait(flow);
        co_return;
    }
    bool hasEnded = false;
    const Connection ended =
        events_.FlowEnded.Connect([&](const SharedCustomizable& other, const auto&) {
            hasEnded = hasEnded || other == customizable;
        });
    flowStack_.Push(flow);
    while (!hasEnded && std::ranges::count(flowStack_.TraverseStack(), flow)) co_yield NextStep;
}

// ---------------------------------------------------------------- the scene changes something
Routine ChangeCustomizationActionLogic::Run(const ChangeCustomizationActionData& data,
                                            ActionRun& run) {
    Change change{customizablesRegistry_.TryGetCustomizableFromId(data.CustomizableId),
                  data.VariationId};
    if (!change.customizable) co_return;
    if (!data.VariationId.value_or("").empty() &&
        !change.customizable->GetVariation(*data.VariationId))
        co_return;
    if (run.isSkipping) {
        customizationModel_.SetVariation(data.CustomizableId, data.VariationId);
        co_return;
    }
    if (!data.IsParallel || !data.AnimateTransition || !services_.showsEffects) {
        co_yield ChangeOne(&data, std::move(change));
        co_return;
    }
    while (isInParallelAnimationFlow_) co_yield NextStep;
    if (parallelChanges_.empty())
        co_yield RunParallelChanges(&data, std::move(change));
    else
        parallelChanges_.push_back(std::move(change));  // the first change also shows this one
}

Routine ChangeCustomizationActionLogic::RunParallelChanges(
    const ChangeCustomizationActionData* data, Change first) {
    parallelChanges_.push_back(first);
    co_yield OnExit([this] {
        parallelChanges_.clear();
        isInParallelAnimationFlow_ = false;
    });
    co_yield NextStep;  // lets other changes of this frame join
    isInParallelAnimationFlow_ = true;
    if (parallelChanges_.size() > 1)
        co_yield ChangeTogether(parallelChanges_, data->CustomTransition);
    else
        co_yield ChangeOne(data, std::move(first));
}

// Must be called before the look changes, because HairColourVisualizerController only gives a new
// hairstyle its own colour after FlowStarted.
void ChangeCustomizationActionLogic::Begin(const SharedCustomizable& customizable) {
    services_.chooseCustomizationFlowEvents.FlowStarted.Raise(customizable, OpenedBy::Story);
}
std::function<void()> ChangeCustomizationActionLogic::End(const SharedCustomizable& customizable) {
    return [&events = services_.chooseCustomizationFlowEvents, customizable] {
        events.FlowEnded.Raise(customizable, OpenedBy::Story);
    };
}

Routine ChangeCustomizationActionLogic::ChangeTogether(std::vector<Change> changes,
                                                       OptionalId customTransition) {
    Begin(changes.front().customizable);
    co_yield OnExit(End(changes.front().customizable));
    std::vector<SharedCustomizable> customizables;
    for (const Change& change : changes) customizables.push_back(change.customizable);
    const auto snapshot = services_.snapshotFactory.CreateSnapshot(customizables);
    for (const Change& change : changes)
        customizationModel_.SetVariation(change.customizable->Id(), change.variationId);
    co_yield services_.transitionController.TransitionCustomizables(
        std::move(customizables), snapshot, secondsBeforeTogether, std::move(customTransition),
        nullptr);
    co_yield WaitForPropVisualizers();
}

Routine ChangeCustomizationActionLogic::ChangeOne(const ChangeCustomizationActionData* data,
                                                  Change change) {
    Begin(change.customizable);
    co_yield OnExit(End(change.customizable));
    const std::string& id = change.customizable->Id();
    const OptionalId before = customizationModel_.TryGetVariation(id).value_or(std::nullopt);
    while (services_.animatorController.AnyRunning()) co_yield NextStep;
    customizationModel_.SetVariation(id, change.variationId);
    if (data->AnimateTransition && services_.showsEffects && before != change.variationId)
        co_yield services_.transitionController.TransitionCustomizable(
            {change.customizable, before, change.variationId, data->CustomTransition, data}, {});
    co_yield WaitForPropVisualizers();
}

// Doesn't wait if the game's time stands still, as in a scene that is skipped within a frame.
Routine ChangeCustomizationActionLogic::WaitForPropVisualizers() {
    while (services_.propVisualizerController.AnyAnimating()) {
        const double before = frameClock.time;
        co_yield NextStep;
        if (frameClock.time == before) co_return;
    }
}

std::unique_ptr<IActionLogic> CustomizationsActionsRegisterLogic::RegisterLogic(
    IActionLogicRegistry& registry, const ICustomizablesRegistry& customizablesRegistry,
    ICustomizationModel& customizationModel) {
    auto logic = std::make_unique<ChangeCustomizationActionLogic>(customizablesRegistry,
                                                                  customizationModel, services_);
    registry.Register(*logic);
    return logic;
}
