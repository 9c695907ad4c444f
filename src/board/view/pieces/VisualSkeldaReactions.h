// A figure that answers what happens to its piece: it appears, falls, lands and is hit, each with
// an animation of its own.
#pragma once
#include "board/view/board/IVisualReveal.h"
#include "board/view/board/VisualPiece.h"
#include "engine/motion/figure.h"

class VisualSkeldaReactions : public VisualLandingHandler, public IVisualPieceRevealAnimator {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override;
    void OnUpdate() override { fiber_.Step(); }

    // The piece's own falls and landings then need none of the board's.
    bool OverridesDefaultAnimations() const override { return !gravityAnimationName_.empty(); }

    void HidePiece() override {}
    void RevealPiece() override;

protected:
    virtual const std::string& GetGravityAnimationName() const { return gravityAnimationName_; }
    virtual const std::string& GetHitAnimationName() const { return hitAnimationName_; }

    Ref<Figure> skelda_;

private:
    enum class Interruptible : bool { No, Yes };

    void FindGravityLoop();
    void React(Routine reaction, Interruptible interruptible);
    void BusyStateChanged();
    void Hit();

    Routine Run(Routine reaction);
    Routine Fall();
    Routine Land();
    Routine Spawn();
    Routine PlayAnimation(std::string name, Loop loop, float startTime = 0);

    std::string idleAnimationName_, spawnAnimationName_, hitAnimationName_;
    // Its first two events enclose what is repeated during a fall; the rest is the landing.
    std::string gravityAnimationName_;
    float gravityLoopStartTime_ = 0, gravityLoopEndTime_ = 1;
    bool unbreakableRunning_ = false;  // what comes meanwhile is forgotten, except hits
    std::vector<Connection> connections_;
    Fiber fiber_{FiberBucket::Manual};
};
