#include "MainView.h"

#include "engine/canvas/canvas.h"
#include "engine/canvas/groups.h"
#include "foundation/fibers/fiber_helper.h"

void MainView::Members(MemberList& m) {
    m("mainCanvas", mainCanvas_);
    m("input", input_);
    m("fadeOverlay", fadeOverlay_);
}

void MainView::Actions(ActionList& a) {
    a("HideOverlayFade", [this] { HideOverlayFade(); });
}

void MainView::SetInputEnabled(bool enabled) { input_->touch = enabled; }
bool MainView::InputEnabled() const { return input_->touch; }

void MainView::SetFocused(bool focused) {
    if (std::exchange(isFocused_, focused) != focused)
        Owner().Call(focused ? "InvokeFocused" : "InvokeUnfocused");
}

void MainView::ActivateCanvas(bool activate) {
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
