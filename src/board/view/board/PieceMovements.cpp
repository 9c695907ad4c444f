#include "PieceMovements.h"

#include "VisualBoard.h"
#include "VisualBusyState.h"

#include <algorithm>

Routine VisualMerge::VisualizeBusyState(std::shared_ptr<MergeBusyState> state) {
    const auto* const settings = GetVisualBoard().Owner().Find<VisualMovementSettings>();
    if (!settings) co_return;
    GetVisualBoard().SoundPlayer().Play(mergeSound_);
    const Vector2 way = state->to - state->from;
    while (state->progress < 1) {
        const float part =
            settings->mergePiecesCurve.EvaluateNormalized(Interpolate(state->progress));
        Vector3& place = Owner().position;  // reset to the piece's cell in each frame
        place = {Vector2(place) + way * std::clamp(part, 0.0f, 1.0f), 0.01f * Length(way)};
        co_yield NextStep;
    }
}

void VisualSimpleMatchAnim::Members(MemberList& m) { m("scaleCurve", scaleCurve_); }

Routine VisualSimpleMatchAnim::VisualizeBusyState(std::shared_ptr<SimpleMatchBusyState> state) {
    while (state->progress < 1) {
        const float size = scaleCurve_(Interpolate(state->progress));
        Owner().scale = {size, size, size};
        co_yield NextStep;
    }
}
