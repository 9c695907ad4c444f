// Looks for a way to win by playing the rules themselves, without boosters.
#pragma once
#include "GameplayContext.h"
#include "foundation/random/random.h"

namespace tiles {
class TileMatchSolver {
public:
    // The game has to lie still, and outlives this.
    explicit TileMatchSolver(const GameplayContext& from, int seed = 1)
        : from_(from), random_(seed) {}

    // Plays it once, by chance and some sense. True: it was won by these taps.
    bool TryOnce();
    const std::vector<Vector2>& Taps() const { return taps_; }  // on the table

    static constexpr int mostTries = 400;  // then there is hardly a way
    bool TryAll();

private:
    float Judge(const GameplayContext& game, TileController& tile);

    const GameplayContext& from_;
    SeededRandom random_;
    std::vector<Vector2> taps_;
};
}  // namespace tiles
