/*
 * Turns a refused tap into a wobble, or into the piece's own animation if it has one, and plays a
 * sound. VisualInvalidInputs listens to the board's input, finds the top tappable piece in the
 * cell and calls its ICustomInvalidTapVisuals. If there is none, it adds an InvalidInputShake,
 * which turns a pivot around its stored rest rotation.
 */
#include "VisualInvalidInputs.h"

#include "board/game/GameBoard.h"
#include "board/view/board/IVisualOutline.h"
#include "board/view/board/VisualPiece.h"
#include "foundation/fibers/fiber_animation.h"

void VisualInvalidInputs::Members(MemberList& m) {
    m("eulerShakeZCurve", eulerShakeZCurve_);
    m("eulerShakeZDuration", eulerShakeZDuration_);
    m("sound", sound_);
}

void VisualInvalidInputs::Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) {
    visualBoard_ = &visualBoard;
    invalidTap_ =
        gameBoard.Input().InvalidTap.Connect([this](Coord coord) { OnInvalidTap(coord); });
}

void VisualInvalidInputs::OnInvalidTap(Coord coord) {
    if (!visualBoard_->GetGameBoard().Input().IsBoardInteractable()) return;
    VisualPiece* const look = visualBoard_->TryGetTopTappableVisualPieceInCell(coord);
    if (!look) return;
    // An added shake implements this interface too, so later taps find it and don't add another.
    auto* custom = look->Owner().Find<ICustomInvalidTapVisuals>();
    if (!custom) {
        auto& shake = look->Owner().Add<InvalidInputShake>();
        shake.Initialize(eulerShakeZCurve_, eulerShakeZDuration_);
        custom = &shake;
    }
    custom->VisualizeInvalidTap();
    visualBoard_->SoundPlayer().Play(sound_);
}

// ---------------------------------------------------------------- shakes
void InvalidInputShake::Members(MemberList& m) {
    m("pivot", pivot_);
    m("zEulerCurve", zEulerCurve_);
    m("duration", duration_);
}

void InvalidInputShake::Initialize(const Curve& zEulerCurve, float duration) {
    zEulerCurve_ = zEulerCurve;
    duration_ = duration;
    // Must happen here, because OnInvalidTap starts the shake right after Initialize.
    StoreRestRotation();
}

// Not called for each tap, because the piece may be in the middle of a shake then.
void InvalidInputShake::StoreRestRotation() {
    if (!pivot_) pivot_ = Owner();
    restRotation_ = pivot_->rotation;
}

void InvalidInputShake::Reset() {
    if (pivot_) pivot_->rotation = restRotation_;
}

void InvalidInputShake::VisualizeInvalidTap() { fiber_.Start(Shake()); }

Routine InvalidInputShake::Shake() {
    if (duration_ > 0)
        co_yield FiberAnimation::Animate(duration_, [this](float part) {
            // Turns from the rest rotation, not from the current one, so steps don't add up: a
            // curve value of 10 means 10 degrees from rest.
            pivot_->rotation = restRotation_ * Quaternion::FromAngles({0, 0, zEulerCurve_(part)});
        });
    // Needed if the curve doesn't end at 0. With a duration of 0, this is all that happens.
    Reset();
}

void InvalidNormalPieceTapVisuals::Members(MemberList& m) {
    InvalidInputShake::Members(m);
    m("overlayCurve", overlayCurve_);
}

void InvalidNormalPieceTapVisuals::VisualizeInvalidTap() {
    InvalidInputShake::VisualizeInvalidTap();
    if (auto* const outline = Owner().Find<IVisualOutline>())
        outline->ShowOverlayOnly(overlayCurve_);
}
