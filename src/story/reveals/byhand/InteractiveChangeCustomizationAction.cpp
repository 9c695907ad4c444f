#include "InteractiveChangeCustomizationAction.h"

#include "foundation/records/marks.h"
#include "story/customization/choosing/ICustomizationTransitionController.h"
#include "story/customization/core/ICustomizable.h"
#include "story/customization/core/ICustomizablesRegistry.h"
#include "story/customization/core/ICustomizationModel.h"

void InteractiveChangeCustomizationActionData::Members(MemberList& m) {
    ActionData::Members(m);
    m("cId", CustomizableId);
    m("var", VariationId);
    m("it", InteractionType);
    m("t", Text, Mark::SourceText);
    m("tol", DifferencesTolerance);
}

bool InteractiveChangeCustomizationActionData::CanSkip() const {
    return AnimatorHandle.value && AnimatorHandle.value->IsSkippable();
}

namespace {
// What one run of the record needs, with a copy of its data.
struct ChangeState {
    InteractiveChangeCustomizationActionData data;
    Fiber transition{FiberBucket::Manual};
    bool interruptedSkip = false;

    void CopyFrom(const InteractiveChangeCustomizationActionData& written) {
        data.CustomizableId = written.CustomizableId;
        data.VariationId = written.VariationId;
        data.InteractionType = written.InteractionType;
        data.Text = written.Text;
        data.DifferencesTolerance = written.DifferencesTolerance;
        data.InterruptedSkip = interruptedSkip;
    }
};
}  // namespace

Routine InteractiveChangeCustomizationActionLogic::Run(const Data& written, ActionRun& run) {
    const std::string& id = written.CustomizableId;
    const SharedCustomizable customizable = customizablesRegistry_.TryGetCustomizableFromId(id);
    if (!customizable) co_return;
    const OptionalId& to = written.VariationId;
    if (!to.value_or("").empty() && !customizable->GetVariation(*to)) co_return;
    const OptionalId from = customizationModel_.TryGetVariation(id).value_or(std::nullopt);
    customizationModel_.SetVariation(id, to);
    if (run.isSkipping) co_return;

    auto& play = run.State<ChangeState>();
    play.CopyFrom(written);
    play.transition.Start(transitionController_.TransitionCustomizable(
        {customizable, from, to, written.InteractionType, &play.data}, play.data.AnimatorHandle));
    while (play.transition.Step()) co_yield NextStep;
}

bool InteractiveChangeCustomizationActionLogic::CanSkip(const Data&, ActionRun& run) {
    return run.State<ChangeState>().data.CanSkip();
}

void InteractiveChangeCustomizationActionLogic::OnSkip(const Data&, ActionRun& run) {
    run.State<ChangeState>().transition.Terminate();
}

void InteractiveChangeCustomizationActionLogic::OnInterruptedSkip(const Data&, ActionRun& run) {
    run.State<ChangeState>().interruptedSkip = true;
}
