// Figures that show how many hits their piece still takes.
#pragma once
#include "VisualSkeldaReactions.h"
#include "board/view/board/AnimNameAtHitPoint.h"

// Takes the pose that goes with the hits left when the piece appears.
class VisualSkeldaHealthInitializer : public VisualComponent {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override;

private:
    Ref<Figure> skelda_;
    std::vector<AnimNameAtHitPoint> healthSkeldaStates_;
};

// Each hit plays the animation of the hits that are left, if there is one.
class VisualSkeldaHitStates : public VisualComponent {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override;

private:
    Ref<Figure> skelda_;
    std::vector<AnimNameAtHitPoint> animationNames_;
    Connection wasHit_;
};

// Falls and is hit in another way for each number of hits left.
class VisualHealthBasedSkeldaReactions : public VisualSkeldaReactions {
public:
    void Members(MemberList& m) override;

protected:
    const std::string& GetGravityAnimationName() const override;
    const std::string& GetHitAnimationName() const override;

private:
    std::vector<AnimNameAtHitPoint> gravityHealthStateReactions_, hitHealthStateReactions_;
};
