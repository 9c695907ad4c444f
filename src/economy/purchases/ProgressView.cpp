/*
 * Builds a new waiting view at each ShowView. CloseView empties view_ first, so a second call
 * finds nothing to close.
 */
#include "ProgressView.h"

#include "ui/languages/L.h"
#include "ui/views/stack/IViewPresentation.h"

void ProgressViewController::ShowView() {
    view_ = CreateView<ProgressView>("InAppPurchase/ProgressView");
    view_->Initialize(L::Get("Please wait..."));
    viewPresentation_.ShowView(*view_);
}

void ProgressViewController::CloseView() {
    if (const Ref<ProgressView> view = std::exchange(view_, {}))
        viewPresentation_.CloseAndDestroyView(*view, Animate::Yes);
}
