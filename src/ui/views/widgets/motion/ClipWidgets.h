// What screens add to clips and figures.
#pragma once
#include "engine/node/component.h"

#include <string>

class ClipPlayer;
class Figure;
class Graphic;

// Beside a ClipPlayer: how fast it plays from now on, each time this is switched on.
class SetAnimationSpeed : public Component {
public:
    void Members(MemberList& m) override;
    void OnEnabled() override;

private:
    float speed_ = 1;
};

// Lets a clip begin some seconds after its screen has come, once.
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

// Gives a graphic the colour that a part of a figure has right now: it fades and tints with it.
class SlotColorFollowerGraphic : public Component {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override;

private:
    Ref<Figure> skeleton_;
    std::string slotName_;
    Ref<Graphic> graphic_;
};

// Stands behind a Figure: what it plays begins at this share of its length, each time it is
// switched on. So copies of one effect don't move in step.
class SkeldaSetTime : public Component {
public:
    void Members(MemberList& m) override;
    void OnEnabled() override { SetSkeletonAnimationStartTime(); }
    void SetSkeletonAnimationStartTime();

private:
    float startTime_ = 0;  // 0 to 1
};
