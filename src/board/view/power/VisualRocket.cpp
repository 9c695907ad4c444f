#include "VisualRocket.h"

#include "board/view/board/VisualBoard.h"
#include "board/view/board/VisualBusyState.h"
#include "foundation/time/clock.h"

#include <cmath>

void VisualRocket::Members(MemberList& m) {
    m("head", head_);
    m("launchEffect", launchEffect_);
    m("body", body_);
}

Routine VisualRocket::VisualizeBusyState(std::shared_ptr<ActiveRocketState> state) {
    if (body_) body_->SetActive(false);
    co_yield NextStep;  // the rules add the heads only after this call
    constexpr std::size_t ownHeads = 2;
    if (state->heads.size() != ownHeads) co_return;  // the combo shows the heads itself
    SpawnEffectOverCell(GetVisualBoard(), launchEffect_, Vector2(state->heads.front()->origin));
    VisualRocketUtility::Run(std::move(state), GetVisualBoard(), head_);
}

// ---------------------------------------------------------------- heads
void VisualRocketUtility::Run(std::shared_ptr<ActiveRocketState> state, VisualBoard& board,
                              const std::string& head) {
    for (const RocketHead* const one : state->heads)
        SpawnEffectInstance(board, head, Vector3(Vector2(one->origin) + board.NormalPieceOffset()),
                            {one, state, &board.HapticFeedback()});
}

void FlyingRocketHeadEffect::Members(MemberList& m) {
    m("stopEffect", stopEffect_);
    m("lifeTime", lifeTime_);
    m("feedbackInterval", feedbackInterval_);
    m("maxFeedbackIterations", maxFeedbackIterations_);
    m("hapticFeedbackType", hapticFeedbackType_);
}

// The head is drawn half a cell behind the distance that it has traveled, because the rules hit a
// cell when the head crosses its edge.
Routine FlyingRocketHeadEffect::AnimationLogic(EffectParameters parameters) {
    if (parameters.empty()) co_return;  // it wasn't started by Run
    const auto* const head = std::any_cast<const RocketHead*>(parameters.at(0));
    flight_ = std::any_cast<std::shared_ptr<ActiveRocketState>>(parameters.at(1));
    hapticFeedback_ = std::any_cast<IHapticFeedback*>(parameters.at(2));
    float& traveled = flight_->traveledDistance;
    const Vector2 way(head->dir);
    constexpr float degrees = 57.29578f;  // the picture's nose is at its left
    Owner().rotation = Quaternion::FromAngles({0, 0, std::atan2(way.x, -way.y) * degrees + 90});
    const Vector3 start = Owner().position;
    for (float time = 0;
         time < lifeTime_ && !head->isStopped && traveled < float(flight_->maxDistance);
         time += frameClock.step) {
        Owner().position = start + Vector3(way * (interpolator_(traveled) - 0.5f));
        UpdateVibration(frameClock.step);
        co_yield NextStep;
    }
    if (auto* const board = Owner().FindAbove<VisualBoard>(); board && head->isStopped)
        SpawnEffectInstance(
            *board, stopEffect_,
            Owner().position + Vector3(way * 0.5f) + Vector3(0, 0, depthInFrontOfPieces));
}

void FlyingRocketHeadEffect::UpdateVibration(float time) {
    secondsSincePulse_ += time;
    if (secondsSincePulse_ <= feedbackInterval_ || pulseCount_ >= maxFeedbackIterations_) return;
    secondsSincePulse_ = 0;
    ++pulseCount_;
    hapticFeedback_->StartHapticFeedback(hapticFeedbackType_);
}
