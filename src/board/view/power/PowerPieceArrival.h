// How power pieces come onto the board: merged from others, or out of a container.
#pragma once
#include "board/matching/MatchStates.h"
#include "board/power/PowerPieceContainer.h"
#include "board/view/board/BoardEffect.h"
#include "engine/draw/cameras/visible.h"
#include "engine/motion/figure.h"
#include "engine/node/template_path.h"

// The effect moves with the new piece. The icons of what has merged set out from the same place, so
// the piece lies in front of them until they have left.
class VisualMergeSpawnBusyState : public VisualBusyState<MergeSpawnBusyState>, public IDrawScope {
public:
    void Members(MemberList& m) override;
    void Hand(DrawScope& scope) override;

private:
    Routine VisualizeBusyState(std::shared_ptr<MergeSpawnBusyState> state) override;

    TemplatePath spawnEffect_;
    Ref<Node> grows_;
    float timeInFront_ = 0.7f;  // seconds
    double inFrontUntil_ = 0;
};

// Grows by the board's spawnDropCurve while the rules let it drop.
class VisualSpawnDrop : public VisualBusyState<SpawnDropAnimationBusyState> {
public:
    void Members(MemberList& m) override;

private:
    Routine VisualizeBusyState(std::shared_ptr<SpawnDropAnimationBusyState> state) override;

    Ref<Node> animationTransform_;  // the part that grows; without it, all of the piece
};

// Beside the container. Its figure has an animation for each number of hits left, "2HP_idle", and
// one for each hit, "2HP_to_1HP"; it stays as it is where one is missing.
class VisualPowerPieceContainer : public VisualComponent {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override;

private:
    void UpdateViewState();
    void Animate(const std::string& transitionAnimation, const std::string& idleAnimation);

    Ref<Figure> skeletonAnimation_;
    Ref<Node> twoHPBoardEffect_, oneHPBoardEffect_;  // seen while so many hits are left
    TemplatePath spawnEffect_;
    int spawnEffectZLayer_ = -10;
    Connection hit_, spawned_;
};
