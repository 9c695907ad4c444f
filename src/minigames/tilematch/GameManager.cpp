/*
 * Scans the cloths to tell whether the level is won or something still moves, duplicates the state
 * for another game, and ends a level by storing the result before it tells the listeners.
 */
#include "GameManager.h"

namespace tiles {
bool GameManager::IsWin() const {
    return std::ranges::all_of(TotalTileControllerOnMap, [](const TileController& tile) {
        return tile.Data.TileState == TileState::Popped;
    });
}

bool GameManager::IsAnyMoving() const {
    return GivingDrawers + ClosingDrawers > 0 ||
           std::ranges::any_of(TotalTileControllerOnMap, [](const TileController& tile) {
               return tile.Data.TileState == TileState::BeingExecuted ||
                      tile.Data.TileState == TileState::BeingCollected;
           });
}

std::vector<TileList>& GameManager::LayersOf(const TileController& tile) {
    return tile.Data.GroupType == GroupType::Reveal ? RevealTileLayers : HideTileLayers;
}

void GameManager::CopyFrom(const GameManager& other, const TileServices& services) {
    *this = other;
    // Must follow the assignment, which settles where the copied cloths live. Until Replace() has
    // run, the copied lists still point at the other game's cloths.
    const PointerMap twins(other, *this);
    for (TileController& tile : TotalTileControllerOnMap) {
        tile.UseServices(services);
        tile.View = nullptr;
        twins.Replace(tile.Data.LinkedTiles);
    }
    for (TileList& layer : RevealTileLayers) twins.Replace(layer);
    for (TileList& layer : HideTileLayers) twins.Replace(layer);
    for (TileList& column : ReturnTilesGroup) twins.Replace(column);
    twins.Replace(TopLayerTiles);
    // These entries hold pointers to cloths too, but they aren't translated, so they are dropped.
    TileToTouchedData.clear();
}

void LevelResult::EndGame(tiles::GameEndData gameEndData) {
    GameEndData = gameEndData;
    gameManager_.CurrentState = gameEndData.IsWin ? State::Win : State::Lose;
    signalContainer_.GameEndSignal.Raise(gameEndData.IsWin);
}
}  // namespace tiles
