/*
 * Animates the alpha of a mesh that covers the visible cells. Initialize builds the mesh and hides
 * it; Highlight is a coroutine that switches it on, plays the curve once per iteration and
 * switches it off.
 */
#include "VisualBoardBackgroundHighlight.h"

#include "board/view/surfaces/VisibleCells.h"
#include "engine/node/node.h"
#include "foundation/time/clock.h"

void VisualBoardBackgroundHighlight::Members(MemberList& m) {
    m("tileMesh", tileMesh_);
    m("durationPerIteration", durationPerIteration_);
    m("iterations", iterations_);
    m("fadeCurve", fadeCurve_);
}

void VisualBoardBackgroundHighlight::Initialize(GameBoard& gameBoard, VisualBoard&) {
    tileMesh_->Build(GetVisibleCells(gameBoard));
    Reset();
}

Routine VisualBoardBackgroundHighlight::Highlight() {
    tileMesh_->Owner().SetActive(true);
    for (int i = 0; i < iterations_; ++i) {
        for (float time = 0; time < durationPerIteration_; time += frameClock.step) {
            tileMesh_->tint.a = fadeCurve_(time / durationPerIteration_);
            co_yield NextStep;
        }
        // The loop ends before the curve is read at 1, so its end value is set here.
        tileMesh_->tint.a = fadeCurve_(1);
    }
    tileMesh_->Owner().SetActive(false);
}

void VisualBoardBackgroundHighlight::Reset() {
    tileMesh_->Owner().SetActive(false);
    tileMesh_->tint.a = 0;
}
