/*
 * Decides whether the main view takes touches, and shows, hides and fades it. Touches need both
 * the enabled switch and a count of zero blockers; UpdateInput combines them after each change.
 * The delayed steps run in two fibers that OnUpdate advances, so they stand still unless the view
 * is updated.
 */
#include "MainView.h"

#include "engine/canvas/canvas.h"
#include "engine/canvas/groups.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"

void MainView::Members(MemberList& m) {
    m("mainCanvas", mainCanvas_);
    m("input", input_);
    m("fadeOverlay", fadeOverlay_);
}

void MainView::Actions(ActionList& a) {
    a("HideOverlayFade", [this] { HideOverlayFade(); });
}

void MainView::SetInputEnabled(bool enabled) {
    isInputEnabled_ = enabled;
    UpdateInput();
}

On MainView::BlockInputUntilExit() {
    // A count, because blocks can overlap: with two routines it's 2, and touches stay off when the
    // first one ends and leaves 1.
    ++inputBlockers_;
    UpdateInput();
    return OnExit([view = Ref<MainView>(*this)] {
        if (!view) return;
        --view->inputBlockers_;
        view->UpdateInput();
    });
}

void MainView::UpdateInput() { input_->touch = isInputEnabled_ && inputBlockers_ == 0; }
bool MainView::InputEnabled() const { return input_->touch; }

void MainView::SetFocused(bool focused) {
    if (std::exchange(isFocused_, focused) != focused)
        Owner().Call(focused ? "InvokeFocused" : "InvokeUnfocused");
}

void MainView::ActivateCanvas(bool activate) {
    // Cancels a pending switch-off, which would otherwise disable the canvas up to half a second
    // after it was activated.
    canvasFiber_.Terminate();
    if (activate)
        mainCanvas_->SetEnabled(true);
    else
        canvasFiber_.Start(DisableCanvasWithDelay(0.5f));
}

Routine MainView::DisableCanvasWithDelay(float seconds) {
    co_yield FiberHelper::Wait(seconds);
    mainCanvas_->SetEnabled(false);
}

void MainView::HideOverlayFade() { fadeOverlay_->SetActive(false); }

// Waits a little before it fades in again, because another scene may follow at once.
void MainView::SetHidden(bool hidden) {
    if (std::exchange(isHidden_, hidden) == hidden) return;
    fadeFiber_.Start(hidden ? Fade(0, 0) : Fade(1, 0.2f));
}

Routine MainView::Fade(float alpha, float delay) {
    co_yield FiberHelper::Wait(delay);
    // The start value is read after the wait, so the fade begins at whatever alpha the view has by
    // then: from 0.4 to 1, the halfway point is 0.7.
    co_yield FiberAnimation::Animate(0.2f, [this, from = input_->alpha, alpha](float t) {
        input_->alpha = from + (alpha - from) * t;
    });
}
