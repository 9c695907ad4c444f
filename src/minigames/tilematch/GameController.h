// Plays one level: touches take cloths, boosters help.
#pragma once
#include "ProcessAbilitySystem.h"

namespace tiles {
struct LaidOutTile;

struct GameControllerServices {
    const TileMatchGameConfig& config;
    TaskRunner& tasks;
    GameManager& gameManager;
    SignalContainer& signalContainer;
    LevelResult& levelResult;
    TileCollector& tileCollector;
    TileHelper& tileHelper;
    ProcessAbilitySystem& processAbilitySystem;
    const TileServices& tileServices;
};

class GameController {
public:
    explicit GameController(const GameControllerServices& services);

    void StartGame(const std::vector<LaidOutTile>& level);

    // The boosters. They do nothing while they can't be used. Undo, Magic and ReturnTile raise
    // ErrorBoosterSignal if they find no cloths to move.
    void Undo();
    void Shuffle();
    void Magic();       // takes three equal cloths, even covered ones
    void ReturnTile();  // moves up to three cloths out of the tray, to the side of the table
    void ActiveAdditionalSlot();

    // True if the cloth can't be taken even if nothing covers it. Doesn't check what covers it.
    bool IsBlocked(const TileController& tile) const;

private:
    // ---- touches
    void OnTouchScreen(const TouchInfo& touch);
    void OnTouchRelease(const TouchInfo& touch);
    Routine SelectTile(TileList selectedTiles, TileController* tileGotTouched);
    void PutDown(const TileList& tiles);
    bool IsFree(const TileController* tile) const;
    void LoseIfStuck() const;  // if no free cloth can be taken

    // ---- drawers
    Routine OnGenerateTile(TileController* generator);
    Routine OnUncoverTile(TileController* uncovered, TileController* selected);
    void OnRevertGenerateTile(TileController& generator, TileController& reverted);
    void ChangeLayer(TileController& tile, int layer);

    // ---- boosters
    void Use(Booster booster, Routine work);
    bool CanUseBooster() const;
    Routine PutBack(TileList tiles);
    Routine ShufflePatterns();
    Routine TakeByMagic(TileList three);
    Routine PlaceInSideColumns(TileList returned);
    TileList FindMagicTiles();
    bool CanGetByMagic(const TileController& tile) const;

    const GameControllerServices& services_;
    std::vector<Connection> connections_;
};
}  // namespace tiles
