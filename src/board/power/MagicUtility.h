// The timed loops of a magic: they keep looking for pieces of its colours, wait for those that
// still fall, and hit or replace what they find.
#pragma once
#include "ITargetSelector.h"
#include "board/model/IAttackSystem.h"
#include "board/model/PieceBusyness.h"
#include "foundation/fibers/routine.h"

struct IRandom;
struct Magic;

enum class HitOrder { Unsorted, TopToBottom };

// One firing. The routine that runs a loop owns it, and adds what its own functions need.
struct MagicRun {
    virtual ~MagicRun() = default;

    Piece* piece = nullptr;  // the magic
    Coord at;
    const Magic* magic = nullptr;
    std::vector<MatchColors> targetColors;
    AttackScope attacks;
    const ITargetSelector* targetSelector = nullptr;
    HitOrder hitOrder = HitOrder::Unsorted;
    IRandom* shuffleRandom = nullptr;

    virtual void LockTarget(Coord target) = 0;  // once for each, when it is found
    virtual void Attack(Piece& target) = 0;
    virtual void Swap(Piece&) {}  // puts a power piece in its place
};

namespace MagicUtility {
Routine AttackAllOfColor(std::shared_ptr<MagicRun> run);  // all together, when the time is over
Routine SwapAllOfColor(std::shared_ptr<MagicRun> run);    // one after another
}  // namespace MagicUtility
