// Pieces that collect something, and pieces that are collected at the bottom of the board.
#pragma once
#include "VisualInvalidInputs.h"
#include "board/model/MatchColors.h"
#include "board/view/board/VisualPiece.h"
#include "engine/motion/figure.h"
#include "engine/node/template_path.h"

struct IGoalsTracker;

// A piece that can't be tapped. If the player tries, it plays an animation of its own.
class VisualDropper : public VisualComponent, public ICustomInvalidTapVisuals {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override {}
    void OnUpdate() override { startIdleFiber_.Step(); }
    void VisualizeInvalidTap() override;

private:
    Routine RestartIdleAfterTap();

    Ref<Figure> skelda_;
    std::string tapAnimation_, idleAnimation_;
    float restartIdleAfterTapDuration_ = 0;  // seconds
    Fiber startIdleFiber_{FiberBucket::Manual};
};

// Stays open until its goal is reached.
class VisualEndlessCollector : public VisualComponent {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override;
    void Exit() override { connections_.clear(); }

private:
    using VisualComponent::UpdateVisuals;
    void UpdateVisuals(const Piece& changedPiece);
    void PieceOnWasHit(MatchColors colours);

    TemplatePath hitEffect_;
    Ref<Figure> skelda_;
    std::string idleActiveAnimationName_, closeAnimationName_, hitAnimationName_;
    const IGoalsTracker* goalsTracker_ = nullptr;
    bool active_ = false;
    std::vector<Connection> connections_;
};

class VisualLimitedCollector : public VisualComponent {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override;
    void OnUpdate() override { fiber_.Step(); }

private:
    Routine DeathAnimation();

    Ref<Figure> skeletonAnimation_;
    std::string hitAnimation_, deathAnimation_;
    TemplatePath deathEffect_;
    Connection wasHit_, dies_;
    Fiber fiber_{FiberBucket::Manual};
};
