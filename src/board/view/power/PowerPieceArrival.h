// How power pieces appear on the board: merged from other pieces, or out of a container.
#pragma once
#include "board/matching/MatchStates.h"
#include "board/power/PowerPieceContainer.h"
#include "board/view/board/BoardEffect.h"
#include "engine/draw/cameras/visible.h"
#include "engine/motion/figure.h"
#include "engine/node/template_path.h"

// Shows a power piece that has just been merged from others, with an effect that moves along with
// it. The icons of the merged pieces start to fly from the same place, so the new piece stays in
// front of them until they have left.
class VisualMergeSpawnBusyState : public VisualBusyState<MergeSpawnBusyState>, public IDrawScope {
public:
    void Members(MemberList& m) override;
    void ApplyTo(DrawScope& scope) override;

private:
    Routine VisualizeBusyState(std::shared_ptr<MergeSpawnBusyState> state) override;

    TemplatePath spawnEffect_;
    Ref<Node> growingNode_;
    float timeInFront_ = 0.7f;  // seconds
    double inFrontUntil_ = 0;
};

// When a piece drops out of a container, makes it grow by the board's spawnDropCurve.
class VisualSpawnDrop : public VisualBusyState<SpawnDropAnimationBusyState> {
public:
    void Members(MemberList& m) override;

private:
    Routine VisualizeBusyState(std::shared_ptr<SpawnDropAnimationBusyState> state) override;

    Ref<Node> animationTransform_;  // the part that grows; null: the whole piece
};

// The view of a container. Its figure has an animation for each number of hits left, "2HP_idle",
// and one for each hit, "2HP_to_1HP". Missing animations are skipped.
class VisualPowerPieceContainer : public VisualComponent {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override;

private:
    void UpdateViewState();
    void Animate(const std::string& transitionAnimation, const std::string& idleAnimation);

    Ref<Figure> skeletonAnimation_;
    Ref<Node> twoHPBoardEffect_, oneHPBoardEffect_;  // shown while this many hits are left
    TemplatePath spawnEffect_;
    int spawnEffectZLayer_ = -10;
    Connection hit_, spawned_;
};
