// If a piece can't be tapped, a tap makes it wobble.
#pragma once
#include "board/view/board/VisualBoard.h"
#include "foundation/values/curve.h"
#include "foundation/values/quaternion.h"
#include "ui/sounds/SoundEffectAsset.h"

// Implemented by a component of pieces that have their own animation for refused taps.
struct ICustomInvalidTapVisuals {
    virtual ~ICustomInvalidTapVisuals() = default;
    virtual void VisualizeInvalidTap() = 0;
};

class VisualInvalidInputs : public VisualSystem {
public:
    void Members(MemberList& m) override;
    void Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) override;

private:
    void OnInvalidTap(Coord coord);

    VisualBoard* visualBoard_ = nullptr;
    Curve eulerShakeZCurve_;
    float eulerShakeZDuration_ = 0;
    SoundEffect sound_;
    Connection invalidTap_;
};

// Wobbles a piece. Added on the first refused tap, unless the piece has its own animation for that.
class InvalidInputShake : public Component, public ICustomInvalidTapVisuals {
public:
    void Members(MemberList& m) override;
    void Initialize(const Curve& zEulerCurve, float duration);
    void OnFirstRun() override { StoreRestRotation(); }
    void OnUpdate() override { fiber_.Step(); }
    void VisualizeInvalidTap() override;
    void Reset();  // to its rest pose; a running shake continues

private:
    void StoreRestRotation();
    Routine Shake();

    Ref<Node> pivot_;    // the part that wobbles; if not set, the whole piece
    Curve zEulerCurve_;  // degrees; its time runs from 0 to 1 over the duration
    float duration_ = 0;
    Quaternion restRotation_;
    Fiber fiber_{FiberBucket::Manual};
};

// For normal pieces, which also flash.
class InvalidNormalPieceTapVisuals : public InvalidInputShake {
public:
    void Members(MemberList& m) override;
    void VisualizeInvalidTap() override;

private:
    Curve overlayCurve_;
};
