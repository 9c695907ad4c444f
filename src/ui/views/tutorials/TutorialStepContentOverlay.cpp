#include "TutorialStepContentOverlay.h"

#include "TutorialOverlayView.h"
#include "ui/views/stack/IViewPresentation.h"
#include "ui/views/stack/IViewStack.h"

TutorialOverlayView& TutorialStepContentOverlay::CreateOverlay(
    const IView& stepView, const std::function<void(Node&)>& addContent) {
    stepLayer_ = viewStack_.FindLayer(stepView);
    stepInputWasEnabled_ = stepLayer_->InputEnabled();
    stepLayer_->SetInputEnabled(true);
    viewCamera_ = stepLayer_->GetCamera()->VellumCamera();
    maskOverlay_.Initialize();
    maskOverlay_.Enable();
    auto& overlayView = CreateView<TutorialOverlayView>("TutorialOverlayView");
    overlayView_ = overlayView;
    addContent(overlayView.Root());
    viewPresentation_.ShowView(overlayView);
    return overlayView;
}

// Only turns the view's input off again if it was off before. If it was on, this leaves it alone,
// because a view above may have turned it off by now.
Routine TutorialStepContentOverlay::DestroyOverlay() {
    if (!stepInputWasEnabled_) stepLayer_->SetInputEnabled(false);
    stepLayer_ = nullptr;
    if (overlayView_) viewPresentation_.CloseAndDestroyView(*overlayView_, Animate::Yes);
    while (overlayView_) co_yield NextStep;
    cutouts_.clear();
    maskOverlay_.Destroy();
}

// ---------------------------------------------------------------- holes
// Halves the scale, because the hole becomes twice as large as the size that the cutout gets.
static void FitCutout(MaskOverlayCutout& cutout, Camera* camera, const Node& element) {
    cutout.SetFromWorldSpace(camera, element.WorldPosition(), Vector2(element.WorldScale()) / 2);
}

void TutorialStepContentOverlay::AddHighlight(const Node& element, HighlightShape shape) {
    const SharedCutout cutout = maskOverlay_.AddCutout();
    cutouts_[&element] = cutout;
    cutout->SetOval(shape == HighlightShape::Oval);
    FitCutout(*cutout, viewCamera_.Get(), element);
}

// Updates the hole even if the element hasn't moved, because the camera shows another part of the
// world when the window's shape changes.
void TutorialStepContentOverlay::UpdateHighlight(const Node& element) {
    const auto found = cutouts_.find(&element);
    if (found == cutouts_.end() || !viewCamera_) return;
    MaskOverlayCutout& cutout = *found->second;
    MaskOverlayCutout now;
    FitCutout(now, viewCamera_.Get(), element);
    if (now.ViewportPosition() != cutout.ViewportPosition() ||
        now.ViewportSize() != cutout.ViewportSize())
        FitCutout(cutout, viewCamera_.Get(), element);
}
