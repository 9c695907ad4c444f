/*
 * Builds a game from a level or from another game, and drives it by steps and simulated touches.
 */
#include "GameplayContext.h"

#include "TileMatchLevel.h"
#include "foundation/time/clock.h"

namespace tiles {
static NoSounds noSounds;

GameplayContext::GameplayContext(const TileMatchLevel& level, const TileMatchGameConfig& gameConfig,
                                 IAudioService& sounds)
    : GameplayContext(gameConfig, sounds) {
    gameController.StartGame(level.LayOut({config.LevelPosX, config.LevelPosY}));
}

GameplayContext::GameplayContext(const GameplayContext& other)
    : GameplayContext(other.config, noSounds) {
    // The cloths come first: the PointerMap for the tray needs their final addresses.
    gameManager.CopyFrom(other.gameManager, tileServices_);
    tileCollector.CopyFrom(other.tileCollector, PointerMap(other.gameManager, gameManager));
}

// All waits have their usual length, but they pass within this call.
void GameplayContext::Settle() {
    const FixedStepScope frame(0.5f);
    while (!IsStill()) OnUpdate();
}

void GameplayContext::Tap(Vector2 place) {
    signalContainer.TouchScreenSignal.Raise({0, place});
    // Listeners have finished with the press before the release is raised.
    signalContainer.TouchReleaseSignal.Raise({0, place});
}

void GameplayContext::Leave() {
    // The tasks end first, so that none is left to use a view once the pointers are cleared.
    tasks.Terminate();
    for (TileController& tile : gameManager.TotalTileControllerOnMap) tile.View = nullptr;
}
}  // namespace tiles
