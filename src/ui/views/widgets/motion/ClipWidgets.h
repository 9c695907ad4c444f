// Small helpers for clips and figures.
#pragma once
#include "engine/node/component.h"

#include <string>

class ClipPlayer;
class Figure;
class Graphic;

// Sets the speed of the ClipPlayer on the same node each time this is switched on.
class SetAnimationSpeed : public Component {
public:
    void Members(MemberList& m) override;
    void OnEnabled() override;

private:
    float speed_ = 1;
};

// Starts a clip once, after its own node has been active for some seconds.
class StartAnimationAfterDelay : public Component {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override;

private:
    float delay_ = 0, timer_ = 0;
    Ref<ClipPlayer> animation_;
    std::string clip_;
    bool animationStarted_ = false;
};

// Keeps a graphic in the colour of a part of a figure, so that it's faded and tinted like that
// part.
class SlotColorFollowerGraphic : public Component {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override;

private:
    Ref<Figure> skeleton_;
    std::string slotName_;
    Ref<Graphic> graphic_;
};

// Put this after a Figure. Each time it's switched on, the figure's animation jumps to startTime,
// so that copies of an effect don't move in step.
class SkeldaSetTime : public Component {
public:
    void Members(MemberList& m) override;
    void OnEnabled() override { SetSkeletonAnimationStartTime(); }
    void SetSkeletonAnimationStartTime();

private:
    float startTime_ = 0;  // fraction of the animation's length
};
