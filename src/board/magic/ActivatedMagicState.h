// A magic at work, as views see it: what it has found, and what it still waits for.
#pragma once
#include "board/model/PieceBusyness.h"

class Piece;

// Falling pieces that a magic waits for, in the order in which it has seen them.
class MagicGravityTargets {
public:
    struct Target {
        Piece* piece;
        float timeSinceTargeted;  // seconds
    };

    void AddAll(const RecycledList<Piece*>& targets);
    void RemoveAll(const RecycledList<Piece*>& targets);
    void Update(float deltaTime);
    const Target* Find(const Piece* target) const;  // null when nobody waits for it
    const RecycledList<Target>& GetAllTargets() const { return fallingTargets_; }

private:
    RecycledList<Target> fallingTargets_;
};

// A power piece is about to take the place of this one.
struct DelayedSwap {
    Piece* piece;
    float delay;                // seconds, from the moment in which it was found
    float secondsLeft = delay;  // 0 or less when that has happened
};

struct ActivatedMagicState final : IBusyState {
    Coord origin;
    float searchForTargetsDuration = 0;  // seconds left, of both
    float attackTime = 0;
    RecycledList<Piece*> targets;  // in the order in which they were found
    MagicGravityTargets gravityTargets;

    // Only of a magic that makes power pieces. Those below an attachment stay what they are.
    RecycledList<DelayedSwap> willSwapTargetsWithDelay;
    RecycledList<Piece*> attachmentTargets;

    void Members(MemberList& m) override {
        m("search", searchForTargetsDuration);
        m("attack", attackTime);
    }
};
