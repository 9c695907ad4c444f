// The timed loops of a magic. They keep looking for pieces of its colours, wait for those that
// still fall, and hold what they have found until it is hit or replaced.
#pragma once
#include "MagicTargets.h"

#include <functional>

class Routine;
struct Magic;

struct MagicRun {
    Piece& piece;  // the magic: busy with an ActivatedMagicState from now on
    Coord at;
    const Magic& magic;
    std::vector<MatchColors> targetColors;
    std::shared_ptr<PieceLocks> locks;
    IRandom& shuffleRandom;
    HitOrder hitOrder = HitOrder::Unsorted;
};

namespace MagicUtility {
using OnTarget = std::function<void(Piece& target)>;

// All together, when the time is over.
Routine AttackAllOfColor(MagicRun run, OnTarget attack);

// One after another. Those below an attachment are attacked in the end.
Routine SwapAllOfColor(MagicRun run, OnTarget swap, OnTarget attack);
}  // namespace MagicUtility
