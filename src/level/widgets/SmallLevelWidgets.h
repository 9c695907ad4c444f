// Small parts of a level's view.
#pragma once
#include "engine/node/node.h"
#include "level/session/ILevelAttemptViewController.h"

class LevelAttemptTimer;
class Particles;

// Only visible in levels with a clock.
class TimerWidget : public Component, public ILevelAttemptViewComponent {
public:
    void Members(MemberList& m) override;
    void Initialize(const ILevelSessionData& data) override;

private:
    Ref<Node> timerObject_;
    const LevelAttemptTimer* activeTimer_ = nullptr;
};

// Shows the box for collected things, and puts them in front of it.
class CollectBoxWidget : public Component, public ILevelAttemptViewComponent {
public:
    void Members(MemberList& m) override;
    void Initialize(const ILevelSessionData& data) override;

private:
    Ref<Node> collectBox_, collectBoxSafeArea_, collectBoxContainer_;
};

class LevelCompletedAnimatedStar : public Component {
public:
    void Members(MemberList& m) override;
    bool IsActive() const { return starPivot_->Active(); }

private:
    Ref<Node> starPivot_, starSprite_;
    Ref<Particles> trailParticles_, starHitParticles_;
};
