#include "TransitionActions.h"

#include "foundation/fibers/fiber_helper.h"
#include "foundation/records/marks.h"
#include "ui/languages/L.h"

void ShowTransitionViewActionData::Members(MemberList& m) {
    TransitionActionData::Members(m);
    m("type", Type);
    m("animate", Animated);
    m("customText", CustomText, Mark::SourceText);
    m("background", Background,
      "A template in Transitions/TransitionBackgrounds; if empty, they take turns");
}

Routine ShowTransitionViewActionLogic::Run(const ShowTransitionViewActionData& data, ActionRun&) {
    return transitionController_.ShowTransitionView(data.Type, L::Get(data.CustomText),
                                                    data.Background, Animate(data.Animated));
}

void HideTransitionViewActionData::Members(MemberList& m) {
    TransitionActionData::Members(m);
    m("type", Type, "Only matters for the first and last transition of a scene");
    m("animate", Animated);
    m("delay", Delay);
}

// Also hides transitions that have appeared during the delay.
Routine HideTransitionViewActionLogic::Run(const HideTransitionViewActionData& data, ActionRun&) {
    if (data.Delay > 0) co_yield FiberHelper::Wait(data.Delay);
    co_yield transitionController_.RemoveAllTransitionViews(Animate(data.Animated));
}
