#include "PieceMovements.h"

#include "VisualBoard.h"
#include "VisualBusyState.h"

#include <algorithm>

Routine VisualMerge::VisualizeBusyState(std::shared_ptr<MergeBusyState> state) {
    const auto* const settings = GetVisualBoard().Owner().Find<VisualMovementSettings>();
    if (!settings) co_return;
    GetVisualBoard().SoundPlayer().Play(mergeSound_);
    const Vector2 from = state->from, to = state->to;
    while (state->progress < 1) {
        const float part =
            std::clamp(settings->mergePiecesCurve.EvaluateNormalized(state->progress), 0.0f, 1.0f);
        const Vector2 place = from + (to - from) * part;
        GetVisualPiece().Owner().position = {place.x, place.y, 0.01f * Length(to - from)};
        co_yield NextStep;
    }
}

void VisualSimpleMatchAnim::Members(MemberList& m) { m("scaleCurve", scaleCurve_); }

Routine VisualSimpleMatchAnim::VisualizeBusyState(std::shared_ptr<SimpleMatchBusyState> state) {
    while (state->progress < 1) {
        const float size = scaleCurve_(state->progress);
        GetVisualPiece().Owner().scale = {size, size, size};
        co_yield NextStep;
    }
}
