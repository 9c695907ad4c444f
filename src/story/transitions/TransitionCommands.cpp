#include "TransitionCommands.h"

#include "engine/panels/panels.h"
#include "foundation/console/commands.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/records/type_name.h"
#include "foundation/time/clock.h"

#include <algorithm>

TransitionCommands::TransitionCommands(Commands& commands,
                                       ITransitionController& transitionController)
    : transitionController_(transitionController) {
    commands.Add("Transition.Show", "Covers the screen with a transition",
                 {{"type"}, {"text"}, {"background"}},
                 [this](TransitionViewType type, std::optional<std::string> text,
                        std::optional<std::string> background) {
                     return Show(type, text.value_or(""), background.value_or(""));
                 });
    commands.Add("Transition.Hide", "Removes all transitions", [this] { return Hide(); });
    commands.Add("Transition.Debug", "Shows a panel for trying out each transition", {{"enable"}},
                 [this](bool enable) {
                     constexpr auto name = "Transition Debug";
                     panel_ = enable ? Panels::Add(name, [this] { DrawPanel(); }) : nullptr;
                     if (enable) Panels::Open(name);
                     if (!enable) fiber_.Terminate();
                 });
}

Routine TransitionCommands::Show(TransitionViewType type, std::string text,
                                 std::string background) {
    co_yield transitionController_.ShowTransitionView(type, std::move(text), std::move(background),
                                                      Animate::Yes);
    isCoveredByCommand_ = true;
}

Routine TransitionCommands::Hide() {
    isCoveredByCommand_ = false;
    co_yield transitionController_.RemoveAllTransitionViews(Animate::Yes);
}

// ---------------------------------------------------------------- the panel
void TransitionCommands::DrawPanel() {
    if (!fiber_.IsTerminated()) return Panels::Text("Click to continue");
    const auto count = std::ranges::count(NamesOf(TransitionViewType()), ',') + 1;
    for (int type = 0; type < count; ++type) {
        if (type != 0 && type != 3 && type != 7) Panels::SameLine();
        if (Panels::Button(NameOfChoice(TransitionViewType(type))))
            fiber_.Start(DoTransition(TransitionViewType(type)));
    }
}

Routine TransitionCommands::DoTransition(TransitionViewType type) {
    co_yield transitionController_.RemoveAllTransitionViews(Animate::Yes);
    co_yield transitionController_.ShowTransitionView(type, "", "", Animate::Yes);
    while (!frameClock.pointerWentDown) co_yield NextStep;
    co_yield FiberHelper::Wait(0.1f);
    co_yield transitionController_.RemoveAllTransitionViews(Animate::Yes);
}
