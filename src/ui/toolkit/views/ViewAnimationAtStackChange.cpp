/*
 * Moves views out of the way when a view with a ViewStackAnimationTrigger opens above them, and
 * back when it closes. Push and pop events lead to ForEachViewBelow, which picks the views and
 * starts a routine in each one's own fiber. The routines run the animators found below the view's
 * root and keep its state in views_, so that a view already where it should be isn't moved again.
 * A closing view can also delay the way back for the views below it.
 */
#include "ViewAnimationAtStackChange.h"

#include "IUIViewLayer.h"
#include "engine/canvas/graphic.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/time/clock.h"
#include "ui/views/stack/IViewStack.h"
#include "ui/views/stack/IViewStackEvents.h"
#include "ui/views/widgets/Veil.h"

#include <algorithm>
#include <typeinfo>

ViewAnimationAtStackChange::ViewAnimationAtStackChange(const IViewStack& viewStack,
                                                       IViewPresentationEvents& events)
    : viewStack_(viewStack),
      pushed_(events.ViewWillShow.Connect([this](IView& view) { OnViewStackPush(view); })),
      popped_(events.ViewDidHide.Connect([this](IView& view) { OnViewStackPop(view); })) {}

// Calls move for the views below the changed one, down to the next trigger.
void ViewAnimationAtStackChange::ForEachViewBelow(
    const IView& changed, const std::function<void(IView&, KnownView&)>& move) {
    // If the stack from the top is A, B, C, D and A changes, B and C move when C has a trigger,
    // and D is left to C. If C ignores other triggers, only B moves. Nothing moves if the changed
    // view isn't in the list.
    bool isBelow = false;
    for (const Ref<IView>& view : viewStack_.ViewsFromTop()) {
        if (!isBelow || !view) {
            isBelow |= view.GetEvenIfDestroyed() == &changed;
            continue;
        }
        const auto* const trigger = view->Root().Find<ViewStackAnimationTrigger>();
        if (trigger && trigger->ignoreOtherTriggers) return;
        // Adds a record for a view that has none yet, such as one opened before this object
        // existed.
        move(*view, views_[&*view]);
        if (trigger) return;
    }
}

void ViewAnimationAtStackChange::OnViewStackPush(IView& pushView) {
    views_.try_emplace(&pushView);
    if (const auto* const trigger = pushView.Root().Find<ViewStackAnimationTrigger>())
        ForEachViewBelow(pushView, [&](IView& view, KnownView& known) {
            known.fiber.Start(AnimateOutOnPush(view, trigger->disableOtherBackfillQuads));
        });
}

void ViewAnimationAtStackChange::OnViewStackPop(IView& popView) {
    // Drops the state with the view, so that it starts with a new record if it is pushed again.
    views_.erase(&popView);
    // Stored before the fibers below are started, because AnimateViewIn reads it.
    if (const auto* const delay = popView.Root().Find<ViewStackDelayNextAnimateIn>()) {
        animateViewInDelay_ = delay->delayDuration;
        lastAnimateViewInDelayTime_ = frameClock.time;
    }
    if (const auto* const trigger = popView.Root().Find<ViewStackAnimationTrigger>())
        ForEachViewBelow(popView, [&](IView& view, KnownView& known) {
            known.fiber.Start(AnimateViewIn(view, trigger->disableOtherBackfillQuads));
        });
}

void ViewAnimationAtStackChange::ChangeViewState(const Ref<IView>& view, ViewState state) {
    // Looks the view up without adding it, so that a routine that finishes late doesn't bring back
    // the record of a closed view.
    if (const auto known = views_.find(view.GetEvenIfDestroyed()); known != views_.end())
        known->second.state = state;
}

static void SetBackfillQuads(const Ref<IView>& view, bool enable) {
    if (!view) return;
    if (auto* const layer = view->Root().FindAbove<IUIViewLayer>()) layer->ToggleBackFill(enable);
    for (Veil* const veil : view->Root().FindAllBelow<Veil>(Search::All)) {
        veil->SetEnabled(enable);
        if (auto* const dimming = veil->Owner().Find<Graphic>()) dimming->SetEnabled(enable);
    }
}

Routine ViewAnimationAtStackChange::AnimateOutOnPush(Ref<IView> view,
                                                     bool disableOtherBackfillQuads) {
    const ViewState before = views_[&*view].state;
    if (before == ViewState::AnimatingOut || before == ViewState::Hidden) co_return;
    ChangeViewState(view, ViewState::AnimatingOut);
    co_yield RunAnimators(view, &IViewAnimateAtStackChange::AnimateOut);
    ChangeViewState(view, ViewState::Hidden);
    // Turned off only after the view has moved out; AnimateViewIn turns them on before it waits or
    // moves.
    if (disableOtherBackfillQuads) SetBackfillQuads(view, false);
}

// The delay applies to all views that start to move back before it has passed.
float ViewAnimationAtStackChange::DelayOfNextAnimateIn() {
    // With a delay of 0.5 set at time 10, a view that starts at 10.2 waits the full 0.5, not the
    // remaining 0.3. One that starts at 10.6 doesn't wait, and the delay is cleared.
    if (frameClock.time > lastAnimateViewInDelayTime_ + animateViewInDelay_)
        animateViewInDelay_ = 0;
    return animateViewInDelay_;
}

Routine ViewAnimationAtStackChange::AnimateViewIn(Ref<IView> view, bool enableOtherBackfillQuads) {
    if (enableOtherBackfillQuads) SetBackfillQuads(view, true);
    if (const float delay = DelayOfNextAnimateIn(); delay > 0) co_yield FiberHelper::Wait(delay);
    // Read after the wait, because the view may have been destroyed or moved by then.
    const ViewState before = views_[view.GetEvenIfDestroyed()].state;
    if (!view || before == ViewState::AnimatingIn || before == ViewState::Visible) co_return;
    ChangeViewState(view, ViewState::AnimatingIn);
    co_yield RunAnimators(view, &IViewAnimateAtStackChange::AnimateIn);
    ChangeViewState(view, ViewState::Visible);
}

Routine ViewAnimationAtStackChange::RunAnimators(
    const Ref<IView>& view, Routine (IViewAnimateAtStackChange::*way)()) const {
    std::vector<IViewAnimateAtStackChange*> animators;
    for (auto* const one : view->Root().FindAllBelow<IViewAnimateAtStackChange>()) {
        const auto isOfSameClass = [one](const IViewAnimateAtStackChange* other) {
            return typeid(*other) == typeid(*one);
        };
        // Of several animators of the same class, only the first found is used unless they support
        // more per view. The exact class counts, so a derived class is separate from its base.
        if (one->SupportsMultiplePerView() || std::ranges::none_of(animators, isOfSameClass))
            animators.push_back(one);
    }
    std::vector<Routine> movements;
    for (auto* const one : animators) movements.push_back((one->*way)());
    return FiberHelper::RunParallel(std::move(movements));
}
