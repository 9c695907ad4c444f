/*
 * Plays complete games on copies of the given one, always tapping the free cloth with the best
 * rating. Ratings contain some chance and the random numbers carry on from one try to the next, so
 * tries can differ. The taps of a lost try are kept until the next one starts.
 */
#include "TileMatchSolver.h"

#include <tuple>

namespace tiles {
static int CountEqual(const TileList& tiles, const TileController& tile, auto isCounted) {
    return int(std::ranges::count_if(tiles, [&](const TileController* other) {
        return other->Data.TileImgName == tile.Data.TileImgName && isCounted(*other);
    }));
}

// Rates a cloth. Those that finish a three are best, then those that could do so soon.
float TileMatchSolver::RateTile(const GameplayContext& game, TileController& tile) {
    constexpr float worst = -1000, chance = 24;
    const auto isThere = [](const TileController&) { return true; };
    const auto canBeTaken = [&game](const TileController& other) {
        return !game.gameController.IsBlocked(other);
    };
    float sum = 0;
    // Goes down for each cloth of the tap that doesn't finish a three. With 6 of 7 places taken,
    // the first one brings it to 0, and the tap would fill the tray.
    int room = game.tileCollector.TotalSlots - int(game.tileCollector.TileOrder.size());
    for (const TileController* const taken : game.tileHelper.GetSelectedTiles(tile)) {
        const int onTray = CountEqual(game.tileCollector.TileOrder, *taken, isThere);
        const int free = CountEqual(game.gameManager.TopLayerTiles, *taken, canBeTaken);
        // With one on the tray and two free, a cloth gets 50 + 20 = 70, but with only one free, it
        // gets 12.
        if (onTray == 2)
            sum += 100;
        else if (--room == 0)
            return worst;
        else
            sum += onTray + free >= 3 ? 50 + 20 * float(onTray) : 12 * float(onTray);
    }
    if (tile.Data.Has(TileAbility::TriggerGenerateAbility)) sum += 10;
    return sum + random_.GetNextFloat() * chance;
}

bool TileMatchSolver::TryOnce() {
    GameplayContext game(from_);
    taps_.clear();
    while (!game.gameManager.IsGameEnd()) {
        TileController* best = nullptr;
        float bestValue = 0;
        for (TileController* const tile : game.gameManager.TopLayerTiles) {
            if (game.gameController.IsBlocked(*tile)) continue;
            const float value = RateTile(game, *tile);
            // The first free cloth is taken whatever its value, so even the worst tap is made if
            // there is no other.
            if (!best || value > bestValue) std::tie(best, bestValue) = std::tuple(tile, value);
        }
        if (!best) return false;
        taps_.emplace_back(best->Data.MapPos);
        game.Tap(taps_.back());
        game.Settle();
    }
    return game.gameManager.CurrentState == State::Win;
}

bool TileMatchSolver::TryUntilWon() {
    for (int i = 0; i < maxTries; ++i)
        if (TryOnce()) return true;
    return false;
}
}  // namespace tiles
