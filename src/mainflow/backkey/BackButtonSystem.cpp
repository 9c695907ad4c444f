/*
 * Turns the Escape key into button presses. A fiber watches the key and raises BackButtonClicked,
 * and the system listens to its own event, so code that raises the event takes the same path as
 * the key. PressTriggers then collects the active triggers of the one view that answers and runs
 * them. A second system presses its targets when the application returns to the foreground,
 * without asking the view stack.
 */
#include "BackButtonSystem.h"

#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "engine/canvas/button.h"
#include "engine/canvas/groups.h"
#include "engine/input/input.h"
#include "ui/toolkit/input/UIButton.h"
#include "ui/views/stack/IViewStack.h"

#include <algorithm>
#include <functional>

void BackButtonTrigger::Members(MemberList& m) {
    m("targetButton", targetButton);
    m("method", method);
    m("isInFront", isInFront);
}

void ForegroundButtonTrigger::Members(MemberList& m) { m("targetButton", targetButton); }

// ---------------------------------------------------------------- back key
BackButtonSystem::BackButtonSystem(IViewStack& viewStack)
    : ComponentLifecycleHandler(InitializationTiming::Creation),
      viewStack_(viewStack),
      clicked_(BackButtonClicked.Connect([this] { PressTriggers(); })) {
    // By now clicked_ is connected, so a key press in the very first step isn't lost.
    fiber_.Start(WatchBackKey());
}

void BackButtonSystem::TeardownComponent(BackButtonTrigger& trigger) {
    // Compares addresses even if the reference already counts as destroyed. Otherwise the entry of
    // a dying trigger would stay in the list.
    std::erase_if(triggers_, [&](const auto& one) { return one.GetEvenIfDestroyed() == &trigger; });
}

Routine BackButtonSystem::WatchBackKey() {
    for (;;) {
        if (input[Key::Escape].wentDown) BackButtonClicked.Raise();
        co_yield NextStep;
    }
}

// First finds all triggers that answer, because a pressed button may close its view.
void BackButtonSystem::PressTriggers() const {
    // The copies also keep the loop below valid when a press adds triggers to the list or removes
    // them.
    std::vector<Ref<BackButtonTrigger>> answering;
    for (const Ref<BackButtonTrigger>& trigger : triggers_)
        if (trigger && trigger->Owner().Active() && IsOnTopView(trigger->Owner()))
            answering.push_back(trigger);
    const auto isInFront = [](const auto& trigger) { return trigger->isInFront; };
    // With three answering triggers of which one is in front, only that one is left. With none in
    // front, all three are run.
    if (std::ranges::any_of(answering, isInFront)) std::erase_if(answering, std::not_fn(isInFront));
    for (const Ref<BackButtonTrigger>& trigger : answering) {
        // An earlier press in this loop may have destroyed this trigger.
        if (!trigger) continue;
        // The button on the trigger's own node is used only if neither a target nor a method is
        // set. A trigger with just a method presses nothing.
        const bool namesAnybody = trigger->targetButton || trigger->method;
        Button* const button =
            namesAnybody ? trigger->targetButton.Get() : trigger->Owner().Find<Button>();
        if (button) button->Press();
        // Checked again, because the press above may have destroyed the trigger.
        if (trigger) trigger->method.Run(trigger->Owner());
    }
}

// The topmost view that answers the back key. Views that let touches through, such as a tutorial's
// veil, let the key through too, unless something on them answers it.
const IView* BackButtonSystem::FindAnsweringView() const {
    for (const Ref<IView>& view : viewStack_.ViewsFromTop()) {
        const auto layer = viewStack_.FindLayer(*view);
        const auto answers = [&](const Ref<BackButtonTrigger>& trigger) {
            return trigger && trigger->Owner().Active() && trigger->Owner().IsBelow(view->Root());
        };
        // Older buttons have a flag of their own instead of a trigger. One such button is enough
        // to end the search at this view, even though PressTriggers goes by triggers alone.
        const auto older = view->Root().FindAllBelow<UIButton>();
        if ((layer && layer->BlocksInput()) || std::ranges::any_of(triggers_, answers) ||
            std::ranges::any_of(older, &UIButton::clickOnEscapeKey))
            return view.Get();
    }
    return nullptr;
}

// A view without touch input doesn't get the key either, such as the main view while pop-ups run.
bool BackButtonSystem::IsOnTopView(const Node& node) const {
    IView* const view = node.FindAbove<IView>();
    // A trigger that isn't inside a view never answers.
    if (!view || view != FindAnsweringView()) return false;
    const auto layer = viewStack_.FindLayer(*view);
    const CanvasGroup* const group = view->Root().Find<CanvasGroup>();
    // A view without a layer is refused, while one without a CanvasGroup counts as touchable.
    return layer && layer->InputEnabled() && (!group || group->touch);
}

// ---------------------------------------------------------------- the player comes back
ForegroundTriggeringSystem::ForegroundTriggeringSystem(IApplicationLifeCycleEvents& events)
    : ComponentLifecycleHandler(InitializationTiming::Creation),
      enteredForeground_(events.ApplicationWillEnterForeground.Connect([this] {
          // Goes through a copy, because a pressed button may create or destroy triggers and so
          // change the list.
          for (const auto& trigger : std::vector(triggers_))
              if (trigger && trigger->targetButton) trigger->targetButton->Press();
      })) {}

void ForegroundTriggeringSystem::TeardownComponent(ForegroundButtonTrigger& trigger) {
    std::erase_if(triggers_, [&](const auto& one) { return one.GetEvenIfDestroyed() == &trigger; });
}
