#include "VisualReactions.h"

#include "board/view/board/VisualBusyState.h"
#include "foundation/records/members.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <cmath>

void VisualWiggleWhenHit::Members(MemberList& m) {
    m("rotationPivot", rotationPivot_);
    m("tightness", tightness_);
    m("damp", damp_);
    m("hitAngle", hitAngle_);
}

void VisualWiggleWhenHit::OnInitialized() {
    wasHit_ = GetPiece().WasHit.Connect([this](const HitInfo&) { fiber_.Start(Wiggle()); });
}

Routine VisualWiggleWhenHit::Wiggle() {
    float angle = random_.Range(0, 2) ? hitAngle_ : -hitAngle_, velocity = 0;
    while (fabsf(angle) > 1 || fabsf(velocity) > 1) {
        velocity += (-angle * tightness_ - velocity * damp_) * frameClock.step;
        angle += velocity * frameClock.step;
        rotationPivot_->turn = Turn::FromAngles({0, 0, angle});
        co_yield NextStep;
    }
    rotationPivot_->turn = {};
}

Routine VisualDelayedDeathScaleDown::VisualizeBusyState(
    std::shared_ptr<DelayedDeath::BusyState> state) {
    while (state->progress < 1) {
        const float size = 1 - std::clamp(Now(state->progress), 0.0f, 1.0f);
        GetVisualPiece().Owner().scale = {size, size, size};
        co_yield NextStep;
    }
}
