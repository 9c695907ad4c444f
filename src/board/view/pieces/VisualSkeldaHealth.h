// Figures that show how many hits their piece can still take.
#pragma once
#include "VisualSkeldaReactions.h"
#include "board/view/board/AnimNameAtHitPoint.h"

// Sets the pose for the piece's hit points when it appears.
class VisualSkeldaHealthInitializer : public VisualComponent {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override;

private:
    Ref<Figure> skelda_;
    std::vector<AnimNameAtHitPoint> healthSkeldaStates_;
};

// Each hit plays the animation for the hit points that are left, if there is one.
class VisualSkeldaHitStates : public VisualComponent {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override;

private:
    Ref<Figure> skelda_;
    std::vector<AnimNameAtHitPoint> animationNames_;
    Connection wasHit_;
};

// Has animations for falling and being hit that depend on the hit points.
class VisualHealthBasedSkeldaReactions : public VisualSkeldaReactions {
public:
    void Members(MemberList& m) override;

protected:
    const std::string& GetGravityAnimationName() const override;
    const std::string& GetHitAnimationName() const override;

private:
    std::vector<AnimNameAtHitPoint> gravityHealthStateReactions_, hitHealthStateReactions_;
};
