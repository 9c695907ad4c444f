// Widgets that warn the player when few moves are left.
#pragma once
#include "engine/node/node.h"
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/curve.h"
#include "level/session/ILevelAttemptViewController.h"

class Text;

class RemainingMovesBaseWidget : public Component, public ILevelAttemptViewComponent {
public:
    void Members(MemberList& m) override;
    void Initialize(const ILevelSessionData& data) override;

protected:
    virtual void StoreIdleState() = 0;  // animations end in this state
    virtual bool CanPlayAnimation(int currentMovesAmount) const = 0;
    virtual Routine Animation() = 0;

    int remainingMovesAmountToStartAnimation_ = 5;
    bool haveMovesDropped_ = false;  // false if the last change has added moves
    Fiber fiberAnimation_;

private:
    void LimitAlertAmount(int movesOfLevel);
    void OnMovesChanged(int movesLeft);

    float maxShare_ = 0;  // 0: the same amount for all levels
    int movesLeft_ = 0;
    Connection movesChanged_;
};

// A banner that slides down for a moment when remainingMovesAmountToStartAnimation_ moves are left.
// It's silent if the player has just bought them.
class RemainingMovesBannerAlertWidget : public RemainingMovesBaseWidget {
public:
    void Members(MemberList& m) override;

private:
    void StoreIdleState() override;
    bool CanPlayAnimation(int currentMovesAmount) const override;
    Routine Animation() override;
    static Routine SlideDownAndUp(Ref<RemainingMovesBannerAlertWidget> banner);

    Ref<Node> bannerTransform_;
    Ref<Text> alertMessage_;
    Curve downAnimationCurve_, upAnimationCurve_;
    float yDeltaMovement_ = 0;
    float downAnimationDuration_ = 0, upAnimationDuration_ = 0, onScreenDelayDuration_ = 0;
    Vector3 initialBannerPosition_;
};

// When few moves are left, their number pulses with each move.
class RemainingMovesCounterWidget : public RemainingMovesBaseWidget {
public:
    void Members(MemberList& m) override;

private:
    void StoreIdleState() override;
    bool CanPlayAnimation(int currentMovesAmount) const override;
    Routine Animation() override;

    Ref<Node> movesLabelTransform_;
    Curve scaleUpAnimationCurve_, scaleDownAnimationCurve_, shareAnimationCurve_;
    float scaleMultiplier_ = 1, animationDuration_ = 0;
    float rotationIntensity_ = 0;  // degrees
    Vector3 initialScale_, initialAngles_;
};
