#include "PieceSequences.h"

#include "PieceProgressionWidget.h"
#include "PieceUnlockedWidget.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/log/log.h"
#include "level/end/LevelCompletedViewWithSequences.h"
#include "level/session/LevelPlayingContext.h"

#include <algorithm>

static constexpr LogCategory pieceProgression{"PieceProgression"};

// Logs an error and returns null if the view has no such widget.
template <class Widget> static Widget* FindPieceWidget(LevelCompletedViewElements& viewController) {
    auto* const widget = viewController.GetView().Root().FindBelow<Widget>(Search::All);
    if (!widget)
        Log::Error(pieceProgression, "The view after a won level has no {0}",
                   NameOf(typeid(Widget)));
    return widget;
}

// ---------------------------------------------------------------- how close the next piece is
bool PieceProgressSequence::ShouldSequenceRun(const LevelPlayingContext& context) {
    return context.IsFlowContextAFullMatch("main") &&
           (progressionController_.WasNewPieceUnlocked() || progressionController_.ShouldRun());
}

Routine PieceProgressSequence::Start(LevelCompletedViewElements& viewController) {
    auto* const widget = FindPieceWidget<PieceProgressionWidget>(viewController);
    if (!widget) return {};
    widget_ = *widget;
    return Show(*widget, &viewController.GetView());
}

// The win has already raised the progress, so the bar starts one step below it.
Routine PieceProgressSequence::Show(Ref<PieceProgressionWidget> widget,
                                    LevelCompletedViewWithSequences* view) {
    IPieceProgressionController& pieces = progressionController_;
    const bool isThere = pieces.WasNewPieceUnlocked();
    const int target =
        isThere ? pieces.GetPreviousPieceTargetStep() : pieces.GetNextPieceTargetStep();
    const int current =
        isThere ? pieces.GetPreviousPieceCurrentStep() : pieces.GetNextPieceCurrentStep();
    widget->Setup(isThere ? current : std::max(current - 1, 0), target,
                  pieces.GetCurrentLevel() - (isThere ? 1 : 0));
    const Connection touched = view->ContinueClicked.Connect([this, widget] {
        if (widget) widget->TerminateAnimations();
        skipped_ = true;
    });
    co_yield FiberHelper::RunParallel({view->SetTapToContinueState(true), widget->AnimateIn()});
    fiberRunner_.Run(widget->AnimateProgress(isThere ? target : current, target), StepOnce::Yes);
    if (skipped_) widget->TerminateAnimations();  // tapped while the widget was appearing
    while (!fiberRunner_.IsDone() && !skipped_) co_yield NextStep;
    co_yield view->SetTapToContinueState(false);
}

// Only hides the widget now, so that it stays while the player chooses where to go.
Routine PieceProgressSequence::Finish(LevelCompletedViewElements&, bool) {
    return widget_ ? widget_->AnimateOut() : Routine();
}

// ---------------------------------------------------------------- the new piece
bool PieceUnlockedSequence::ShouldSequenceRun(const LevelPlayingContext& context) {
    return context.IsFlowContextAFullMatch("main") && progressionController_.WasNewPieceUnlocked();
}

Routine PieceUnlockedSequence::Start(LevelCompletedViewElements& viewController) {
    auto* const widget = FindPieceWidget<PieceUnlockedWidget>(viewController);
    if (!widget) return {};
    widget_ = *widget;
    wasShown_ = true;
    widget->Owner().SetActive(true);
    widget->Setup(progressionController_);
    return widget->AnimateIn();
}

// After the last sequence, the play button leaves as well, so the piece doesn't fly there.
Routine PieceUnlockedSequence::Finish(LevelCompletedViewElements& viewController, bool isLast) {
    if (!widget_) return {};
    return HideWidget(&viewController.GetView(),
                      isLast ? widget_->AnimateAway() : widget_->AnimateOut());
}

Routine PieceUnlockedSequence::HideWidget(LevelCompletedViewWithSequences* view, Routine leaving) {
    const Connection touched = view->ContinueClicked.Connect([widget = widget_] {
        if (widget) widget->TerminateAnimations();
    });
    co_yield std::move(leaving);
    if (widget_) widget_->Owner().SetActive(false);
}

// Called even if the player has chosen the next level, in which case Finish isn't.
void PieceUnlockedSequence::CleanUp() {
    if (wasShown_) progressionController_.ConsumeUnlockedPiece();
}
