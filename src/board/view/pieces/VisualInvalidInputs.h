// A piece that can't be tapped wobbles: the tap was felt, and refused.
#pragma once
#include "board/view/board/VisualBoard.h"
#include "foundation/values/curve.h"
#include "foundation/values/turn.h"
#include "ui/sounds/SoundEffectAsset.h"

// On a piece with a refusal of its own.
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

// Turns a piece to and fro. Those that bring none get one with their first refusal.
class InvalidInputShake : public Component, public ICustomInvalidTapVisuals {
public:
    void Members(MemberList& m) override;
    void Initialize(const Curve& zEulerCurve, float duration);
    void OnFirstRun() override { RememberRest(); }
    void OnUpdate() override { fiber_.Step(); }
    void VisualizeInvalidTap() override;
    void Reset();  // to how it rests; a running shake goes on

private:
    void RememberRest();
    Routine Shake();

    Ref<Node> pivot_;    // of pieces that lie on several cells
    Curve zEulerCurve_;  // degrees, from 0 to 1 over the duration
    float duration_ = 0;
    Turn rest_;
    Fiber fiber_{FiberBucket::Manual};
};

// Plain pieces also flash.
class InvalidNormalPieceTapVisuals : public InvalidInputShake {
public:
    void Members(MemberList& m) override;
    void VisualizeInvalidTap() override;

private:
    Curve overlayCurve_;
};
