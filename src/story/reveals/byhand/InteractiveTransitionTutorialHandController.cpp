#include "InteractiveTransitionTutorialHandController.h"

#include "engine/canvas/canvas.h"
#include "engine/motion/figure.h"
#include "engine/node/node.h"
#include "engine/node/rectangle.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/records/members.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace {
constexpr float strokeSeconds = 2, restSeconds = 1;
constexpr float waves = 3;
}  // namespace

void InteractiveTransitionTutorialHandController::Members(MemberList& m) {
    m("handSkelda", handSkelda_);
    m("handPivot", handPivot_);
    m("dragStartAnimation", dragStartAnimation_);
    m("dragHoldAnimation", dragHoldAnimation_);
    m("dragReleaseAnimation", dragReleaseAnimation_);
    m("tapAnimation", tapAnimation_);
}

void InteractiveTransitionTutorialHandController::OnCreated() { Hide(); }

void InteractiveTransitionTutorialHandController::Hide() {
    if (handPivot_) handPivot_->SetActive(false);
}

void InteractiveTransitionTutorialHandController::Show(Vector2 place) {
    handPivot_->SetActive(true);
    handPivot_->position = place;
}

Vector2 InteractiveTransitionTutorialHandController::NormalisedToCanvasPosition(
    const Canvas& canvas, Vector2 normalisedPos) {
    return canvas.Owner().GetRectangle().Size() * (normalisedPos - Vector2{0.5f, 0.5f});
}

// ---------------------------------------------------------------- gestures
void InteractiveTransitionTutorialHandController::ShowDragGesture(Vector2 normalisedStartPos,
                                                                  Vector2 normalisedEndPos,
                                                                  float wavePower) {
    canvas_ = Owner().Find<Canvas>();
    animationFiber_.Start(Drag(normalisedStartPos, normalisedEndPos, wavePower));
}

void InteractiveTransitionTutorialHandController::ShowTapGesture(Vector2 normalisedPos) {
    canvas_ = Owner().Find<Canvas>();
    animationFiber_.Start(Tap(normalisedPos));
}

void InteractiveTransitionTutorialHandController::StopGestures() {
    animationFiber_.Terminate();
    Hide();
}

Routine InteractiveTransitionTutorialHandController::Drag(Vector2 from, Vector2 to,
                                                          float wavePower) {
    co_yield OnExit([this] { Hide(); });
    const Vector2 start = NormalisedToCanvasPosition(*canvas_, from);
    const Vector2 way = NormalisedToCanvasPosition(*canvas_, to) - start, aside{-way.y, way.x};
    Show(start);
    co_yield Play(dragStartAnimation_);
    handSkelda_->Play(0, dragHoldAnimation_, Loop::Yes);
    co_yield FiberAnimation::Animate(strokeSeconds, [=, this](float t) {
        const float wave = std::sin(2 * waves * std::numbers::pi_v<float> * t) * wavePower;
        Show(start + way * std::clamp(t, 0.0f, 1.0f) + aside * wave);
    });
    co_yield Play(dragReleaseAnimation_);
    Hide();
    co_yield FiberHelper::Wait(restSeconds);
}

Routine InteractiveTransitionTutorialHandController::Tap(Vector2 place) {
    co_yield OnExit([this] { Hide(); });
    Show(NormalisedToCanvasPosition(*canvas_, place));
    co_yield Play(tapAnimation_);
    co_yield FiberHelper::Wait(restSeconds);
}

Routine InteractiveTransitionTutorialHandController::Play(std::string animation) {
    const std::shared_ptr<TrackEntry> entry = handSkelda_->Play(0, animation, Loop::No);
    entry->SetTime(0);
    handSkelda_->Advance(0);
    co_yield FiberHelper::Wait(entry->Length());
}
