// The boosters on the board, as they are seen.
#pragma once
#include "VisualBooster.h"
#include "board/boosters/BoosterStates.h"
#include "board/boosters/BoosterTypes.h"
#include "engine/motion/figure.h"

// It drives up a column: "In", then "Idle".
class VisualBoosterHitColumn : public VisualBooster<BoosterHitColumn, BoosterHitLineState> {
public:
    void Members(MemberList& m) override;
    Coord GetEffectSpawnPos(Coord target, const VisualBoard& visualBoard) const override;

private:
    Routine AnimationLogic(VisualBoard& visualBoard,
                           std::shared_ptr<const BoosterHitLineState> state) override;

    Ref<Figure> skeleton_;
    Ref<Node> particles_;  // from the first cell on
    Ref<Node> mark_;       // of one cell: stretched over all that will be hit, and seen at once
};

// It backs off to the right and runs to the left. Its edge is where the rules hit: two cells to the
// right of the effect.
class VisualBoosterHitRow : public VisualBooster<BoosterHitRow, BoosterHitLineState> {
public:
    void Members(MemberList& m) override;
    Coord GetEffectSpawnPos(Coord target, const VisualBoard& visualBoard) const override;

private:
    Routine AnimationLogic(VisualBoard& visualBoard,
                           std::shared_ptr<const BoosterHitLineState> state) override;
    Routine HideCircularSawOnTheRight(std::shared_ptr<const BoosterHitLineState> state);

    Ref<Figure> skeleton_;
    Ref<Node> particles_, mark_;  // as above
    Curve animationCurve_;
};

// It strikes one cell: "ClearSingle". Drawn for the left of the screen, on the right it is
// mirrored.
class VisualBoosterHitSingle : public VisualBooster<BoosterHitSingle, BoosterHitSingleState> {
public:
    void Members(MemberList& m) override;
    Coord GetEffectSpawnPos(Coord target, const VisualBoard&) const override { return target; }

private:
    Routine AnimationLogic(VisualBoard& visualBoard,
                           std::shared_ptr<const BoosterHitSingleState> state) override;
    void FlipObjectBasedOnPosition(const VisualBoard& visualBoard);

    Ref<Figure> skeleton_;
    Ref<Node> particles_;  // of the blow
    SoundEffect hitSound_;
};

// "Shuffle", once.
class VisualBoosterShuffle : public VisualBooster<BoosterShuffle, BoosterShuffleState> {
public:
    void Members(MemberList& m) override;
    Coord GetEffectSpawnPos(Coord target, const VisualBoard& visualBoard) const override;

private:
    Routine AnimationLogic(VisualBoard& visualBoard,
                           std::shared_ptr<const BoosterShuffleState> state) override;

    Ref<Figure> skeletonAnimation_;
};

// It crosses the board from corner to corner.
class VisualBoosterDoubleSeeker : public VisualBooster<BoosterDoubleSeeker> {
public:
    Coord GetEffectSpawnPos(Coord, const VisualBoard&) const override { return {0, 0}; }

private:
    Routine AnimationLogic(VisualBoard& visualBoard,
                           std::shared_ptr<const BoosterRunState>) override;
};
