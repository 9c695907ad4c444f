/*
 * Catches the closing result when the manager announces the view's release, and lets routines wait
 * for it by polling.
 */
#include "UIViewState.h"

#include "ui/views/stack/IViewWithResult.h"

UIViewState::UIViewState(UIViewManager& manager, IUIView& view)
    : view_(view), released_(manager.OnViewWillRelease.Connect([this](IUIView& one) {
          if (&one == view_.GetEvenIfDestroyed()) StoreResult(one);
      })) {}

void UIViewState::StoreResult(IUIView& view) {
    const auto* const closed = dynamic_cast<const IViewWithResult*>(&view);
    if (closed) closingResult_ = closed->ClosingResult();
    // A view without a result stores 0, because Wait takes an empty value to mean that the view is
    // still open.
    if (!closingResult_.has_value()) closingResult_ = 0;
    view_ = {};
    released_ = {};
}

// If the view was destroyed without being closed, returns 0.
const std::any& UIViewState::ClosingResult() const {
    static const std::any none = 0;
    return view_ || closingResult_.has_value() ? closingResult_ : none;
}

// The shared pointer is held by the routine, so the state outlives its other owners while someone
// waits.
Routine UIViewState::Wait(std::shared_ptr<const UIViewState> state) {
    while (!state->ClosingResult().has_value()) co_yield NextStep;
}
