// The state of an active magic, which its view also uses: what it has found, and what it's still
// waiting for.
#pragma once
#include "board/model/PieceBusyness.h"

class Piece;

// Falling pieces that a magic is waiting for, in the order in which it found them.
class MagicGravityTargets {
public:
    struct Target {
        Piece* piece;
        float timeSinceTargeted;  // seconds
    };

    void AddAll(const RecycledList<Piece*>& targets);
    void RemoveAll(const RecycledList<Piece*>& targets);
    void Update(float deltaTime);
    const Target* Find(const Piece* target) const;  // null if the magic isn't waiting for it
    const RecycledList<Target>& GetAllTargets() const { return fallingTargets_; }

private:
    RecycledList<Target> fallingTargets_;
};

// A piece that will soon be replaced by a power piece.
struct DelayedSwap {
    Piece* piece;
    float delay;                // seconds after the piece was found
    float secondsLeft = delay;  // 0 or less once it has been replaced
};

struct ActivatedMagicState final : IBusyState {
    Coord origin;
    float searchForTargetsDuration = 0;  // seconds left
    float attackTime = 0;                // seconds left of the whole attack
    RecycledList<Piece*> targets;        // in the order in which they were found
    MagicGravityTargets gravityTargets;

    // Only used if the magic makes power pieces. Pieces under an attachment aren't replaced.
    RecycledList<DelayedSwap> willSwapTargetsWithDelay;
    RecycledList<Piece*> attachmentTargets;

    void Members(MemberList& m) override {
        m("search", searchForTargetsDuration);
        m("attack", attackTime);
    }
};
