// Looks for a way to win by playing the rules themselves, without boosters.
#pragma once
#include "GameplayContext.h"
#include "foundation/random/random.h"

namespace tiles {
class TileMatchSolver {
public:
    // Nothing may be moving in the game, which must outlive this.
    explicit TileMatchSolver(const GameplayContext& from, int seed = 1)
        : from_(from), random_(seed) {}

    // Plays the game once, partly at random. True if Taps() wins it.
    bool TryOnce();
    const std::vector<Vector2>& Taps() const { return taps_; }  // on the table

    static constexpr int maxTries = 400;  // after that, there probably is no way to win
    bool TryUntilWon();

private:
    float RateTile(const GameplayContext& game, TileController& tile);

    const GameplayContext& from_;
    SeededRandom random_;
    std::vector<Vector2> taps_;
};
}  // namespace tiles
