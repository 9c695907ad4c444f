/*
 * Runs the tutorial's view from step to step. Initialize opens the view for the first step and
 * reuses it for later ones, until Clear closes it. The calls that show something use the view
 * without a check, so they need an Initialize before them, while those that hide something do
 * nothing once it is gone. Highlights of UI elements and arrows that point at them go through a
 * highlight controller, which the system owns and the factory passes to each object it creates.
 */
#include "TutorialVisuals.h"

#include "TutorialView.h"
#include "board/play/IGameboardFacade.h"
#include "ui/languages/L.h"
#include "ui/views/masks/TutorialHighlights.h"
#include "ui/views/stack/IViewPresentation.h"

// Gives the calls that hide something a routine to return when there is no view, so callers can
// wait for the result either way.
static Routine DoNothing() { co_return; }

void TutorialVisuals::Initialize(const TutorialStepData&) {
    if (!view_) {
        view_ = CreateView<TutorialView>("LevelPlaying/TutorialView");
        viewPresentation_.ShowView(*view_);
        view_->Setup();
    }
    // Runs for each step, also when the view is reused, to connect it to the board's current
    // visuals.
    view_->Initialize(*gameboard_.Visuals());
}

void TutorialVisuals::Clear() {
    // Empties view_ before the view starts to leave. Later calls to hide something then skip the
    // closing view, and the next Initialize creates a new one.
    const Ref<TutorialView> view = std::exchange(view_, {});
    if (!view) return;
    view->Leave();
    viewPresentation_.CloseAndDestroyView(*view, Animate::Yes);
}

void TutorialVisuals::ShowInputAnimation(const std::vector<Coord>& inputMask,
                                         TutorialInputAnimation animation) {
    view_->ShowInputAnimation(inputMask, animation);
}

// The view may already be closed when a step hides what it has shown.
void TutorialVisuals::HideInputAnimation() {
    if (view_) view_->HideInputAnimation();
}

Routine TutorialVisuals::ShowDialog(std::string text, DialogPosition position) {
    return view_->SetDialog(L::Get(text), position);
}

Routine TutorialVisuals::HideDialog() { return view_ ? view_->HideDialog() : DoNothing(); }

// If this step dims nothing, also removes what the last one has left.
Routine TutorialVisuals::ShowHighlightOverlay(std::vector<Coord> focusedCells,
                                              std::vector<std::string> highlightUIElements) {
    if (focusedCells.empty() && highlightUIElements.empty()) return view_->HideHighlight();
    // Both the elements and the cells are set before ShowHighlight is called, even if one of the
    // lists is empty, so nothing from the last step stays in focus.
    tutorialHighlightElementController_.SetVisibleElements(std::move(highlightUIElements));
    view_->SetBoardHighlights(focusedCells);
    return view_->ShowHighlight();
}

// Keeps a little of the dimming, so that the screen doesn't flicker if another step follows. The
// rest disappears with the view.
Routine TutorialVisuals::HideHighlightOverlay() {
    return view_ ? view_->ReduceHighlight() : DoNothing();
}

void TutorialVisuals::ShowArrow(Coord cell, ArrowDirection direction) {
    view_->ShowArrow(cell, direction);
}

void TutorialVisuals::ShowArrow(const std::string& targetUIElement, ArrowDirection direction) {
    // If no element has this name, no arrow is shown, and one from an earlier call stays as it is.
    if (auto* const element = tutorialHighlightElementController_.TryGetElement(targetUIElement))
        view_->ShowArrow(element->Owner(), direction);
}

void TutorialVisuals::HideArrow() {
    if (view_) view_->HideArrow();
}

std::unique_ptr<ITutorialVisuals> TutorialVisualsFactory::Create(IGameboardFacade& gameboard) {
    auto visuals = std::make_unique<TutorialVisuals>(viewPresentation_, gameboard,
                                                     tutorialHighlightElementController_);
    // Listeners get the object before the caller does. The caller owns it, so they can't use their
    // reference for longer than the caller keeps it.
    TutorialVisualsCreated.Raise(*visuals);
    return visuals;
}

TutorialVisualsSystem::TutorialVisualsSystem(IDeviceTier& deviceTier,
                                             IViewPresentation& viewPresentation)
    : tutorialVisualsFactory(viewPresentation, highlightElements) {
    TutorialHighlightsRenderPassSettings::SetDeviceTier(deviceTier);
}
