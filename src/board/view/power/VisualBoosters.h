// The views of the boosters on the board. The rules hit cells at the times in BoosterSettings, so
// the figures' animations must fit these: the hammer strikes after hitSingleParticlesDelay, and
// "In" is over by hitColumnMoveToStartTime or hitRowMoveToStartTime.
#pragma once
#include "VisualBooster.h"
#include "board/boosters/BoosterStates.h"
#include "board/boosters/BoosterTypes.h"
#include "engine/motion/figure.h"

// Drives up a column. Its figure plays "In", then "Idle".
class VisualBoosterHitColumn : public VisualBooster<BoosterHitColumn, BoosterHitLineState> {
public:
    void Members(MemberList& m) override;
    Coord GetEffectSpawnPos(Coord target, const VisualBoard& visualBoard) const override;

private:
    Routine AnimationLogic(VisualBoard& visualBoard,
                           std::shared_ptr<const BoosterHitLineState> state) override;

    Ref<Figure> skeleton_;
    Ref<Node> particles_;  // shown from the first cell on
    Ref<Node> mark_;       // made for one cell; stretched at once over all cells that will be hit
};

// Moves back to the right, then runs to the left. The rules hit the cells at the figure's edge, two
// cells to the right of the effect's position.
class VisualBoosterHitRow : public VisualBooster<BoosterHitRow, BoosterHitLineState> {
public:
    void Members(MemberList& m) override;
    Coord GetEffectSpawnPos(Coord target, const VisualBoard& visualBoard) const override;

private:
    Routine AnimationLogic(VisualBoard& visualBoard,
                           std::shared_ptr<const BoosterHitLineState> state) override;
    Routine HideCircularSawOnTheRight(std::shared_ptr<const BoosterHitLineState> state);

    Ref<Figure> skeleton_;
    Ref<Node> particles_, mark_;  // as in VisualBoosterHitColumn
    Curve animationCurve_;
};

// Strikes one cell, with the animation "ClearSingle". The figure is drawn for the left side of the
// screen, and mirrored on the right.
class VisualBoosterHitSingle : public VisualBooster<BoosterHitSingle, BoosterHitSingleState> {
public:
    void Members(MemberList& m) override;
    Coord GetEffectSpawnPos(Coord target, const VisualBoard&) const override { return target; }

private:
    Routine AnimationLogic(VisualBoard& visualBoard,
                           std::shared_ptr<const BoosterHitSingleState> state) override;
    void FlipObjectBasedOnPosition(const VisualBoard& visualBoard);

    Ref<Figure> skeleton_;
    Ref<Node> particles_;  // shown when the figure strikes the cell
    SoundEffect hitSound_;
};

// Plays "Shuffle" once.
class VisualBoosterShuffle : public VisualBooster<BoosterShuffle, BoosterShuffleState> {
public:
    void Members(MemberList& m) override;
    Coord GetEffectSpawnPos(Coord target, const VisualBoard& visualBoard) const override;

private:
    Routine AnimationLogic(VisualBoard& visualBoard,
                           std::shared_ptr<const BoosterShuffleState> state) override;

    Ref<Figure> skeletonAnimation_;
};

// Crosses the board diagonally, from the lower left to the upper right.
class VisualBoosterDoubleSeeker : public VisualBooster<BoosterDoubleSeeker> {
public:
    Coord GetEffectSpawnPos(Coord, const VisualBoard&) const override { return {0, 0}; }

private:
    Routine AnimationLogic(VisualBoard& visualBoard,
                           std::shared_ptr<const BoosterRunState>) override;
};
