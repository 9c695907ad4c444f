// The timed loops of a magic. They keep looking for pieces of its colours, wait for those that are
// still falling, and hold what they have found until it's hit or replaced.
#pragma once
#include "MagicTargets.h"

#include <functional>

class Routine;
struct Magic;

struct MagicActivation {
    Piece& piece;  // the magic, which gets an ActivatedMagicState
    Coord at;
    const Magic& magic;
    std::vector<MatchColors> targetColors;
    std::shared_ptr<PieceLocks> locks;
    IRandom& shuffleRandom;
    HitOrder hitOrder = HitOrder::Unsorted;
};

namespace MagicUtility {
using OnTarget = std::function<void(Piece& target)>;

// Attacks all targets together when the time is up.
Routine AttackAllOfColor(MagicActivation run, OnTarget attack);

// Swaps the targets one after another. Those under an attachment are attacked at the end instead.
Routine SwapAllOfColor(MagicActivation run, OnTarget swap, OnTarget attack);
}  // namespace MagicUtility
