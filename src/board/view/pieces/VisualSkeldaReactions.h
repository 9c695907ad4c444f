// A figure with animations for when its piece appears, falls, lands and is hit.
#pragma once
#include "board/view/board/IVisualReveal.h"
#include "board/view/board/VisualPiece.h"
#include "engine/motion/figure.h"

class VisualSkeldaReactions : public VisualLandingHandler, public IVisualPieceRevealAnimator {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override;
    void OnUpdate() override { fiber_.Step(); }

    // If the figure can fall and land by itself, it doesn't need the board's animations for that.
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
    // The part between its first two events is repeated during a fall, and the part after them is
    // the landing.
    std::string gravityAnimationName_;
    float gravityLoopStartTime_ = 0, gravityLoopEndTime_ = 1;
    bool unbreakableRunning_ = false;  // other reactions are ignored meanwhile, except to hits
    std::vector<Connection> connections_;
    Fiber fiber_{FiberBucket::Manual};
};
