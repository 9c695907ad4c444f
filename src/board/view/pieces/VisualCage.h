// All figures of a cage react together: when it appears, when it is hit, and when a power piece or
// a booster hits a cell next to it.
#pragma once
#include "board/view/board/IVisualReveal.h"
#include "board/view/board/VisualPiece.h"
#include "engine/motion/figure.h"

#include <limits>

class VisualCage : public VisualComponent, public IVisualPieceRevealAnimator {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override;
    void OnUpdate() override { fiber_.Step(); }

    void HidePiece() override {}
    void RevealPiece() override { PlayAnimation(spawnAnimationName_); }

private:
    void PlayAnimation(const std::string& animationName);

    std::vector<Ref<Figure>> skeletons_;
    std::string spawnAnimationName_, hitAnimationName_, nearbyPowerAnimation_;
    double lastAnimationTime_ = std::numeric_limits<double>::lowest();  // seconds
    Connection wasHit_, neighbourShakes_;
    Fiber fiber_{FiberBucket::Manual};
};
