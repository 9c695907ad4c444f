// Components that slide parts of a level's screen in from a hidden place, and out again. Call
// Initialize() first, so that they remember where the parts belong. Each movement takes as long as
// its curve.
#pragma once
#include "engine/node/node.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/curve.h"

// Can drag other parts along.
class GameBoardAnimatorPivot : public Component {
public:
    void Members(MemberList& m) override;

    void Initialize();
    Node& AnimatingTransform() const;
    bool AnimateAfterSimulationCompleted() const { return animateAfterSimulationCompleted_; }
    Routine AnimateIn() const;
    Routine AnimateOut() const;

private:
    Routine MoveAll(Vector3 target, std::function<Vector3()> targetOfOthers) const;

    Ref<Node> pivotToAnimate_, hiddenLocation_;
    Curve movementCurve_;
    bool animateParent_ = false, animateAfterSimulationCompleted_ = false;
    std::vector<Ref<Node>> additionalPivotsToAnimate_;
    Vector3 initialPosition_;
};

// Slides out by itself after a while.
class GameBoardBannerAnimator : public Component {
public:
    void Members(MemberList& m) override;
    void OnDestroyed() override;

    void Initialize();
    Routine AnimateIn();   // ends when the banner is in place
    Routine AnimateOut();  // ends when the banner is hidden, whatever made it leave
    Routine WaitAndAnimateOut(float secondsToWait);

private:
    Routine MoveTo(Vector3 target) const;

    Ref<Node> bannerPivot_, hiddenLocation_;
    Curve movementCurve_;
    int secondsBeforeAnimateOut_ = 0;
    Vector3 initialPosition_;
    Fiber waitFiber_, animateOutFiber_;
};
