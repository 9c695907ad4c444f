// The state of a level, which the rules, the boosters and the tray share.
#pragma once
#include "TileController.h"
#include "foundation/events/event.h"

#include <array>
#include <optional>

namespace tiles {
enum class State { Running, Win, Lose };  // TilesCommands.cpp has a word for each, in this order
enum class Booster { Undo, Shuffle, Magic, Return };
enum class PlayOnType { Returned, Undo };

struct TouchInfo {
    int finger = 0;
    Vector2 position;          // on the table
    bool isCancelled = false;  // the focus or the touch was lost
};

// Listeners are called immediately, in the order of subscription.
struct SignalContainer {
    Event<const TouchInfo&> TouchScreenSignal, TouchReleaseSignal;
    Event<const TileList&> CollectTileSignal;      // the cloths fly to the tray
    Event<const std::string&> ErrorBoosterSignal;  // why a booster was refused, as a source text
    Event<bool> GameEndSignal;                     // true if the level is won
    Event<TileController&> GenerateTileSignal;     // a drawer gives out a cloth
    Event<TileController&, TileController&> RevertTileGeneratedSignal;  // drawer, returned cloth
    // Passes the uncovered cloth, and the one that covered it.
    Event<TileController&, TileController&> UncoverTileSignal;
};

struct TileTouchedData {
    TileController* tile;
    int finger;
    double touchedTime;
    TileList lifted;  // includes the partner, if there is one
};

class GameManager {
public:
    State CurrentState = State::Running;
    std::vector<TileController> TotalTileControllerOnMap;    // all cloths, at fixed addresses
    std::vector<TileList> RevealTileLayers, HideTileLayers;  // cloths on the table; 0 is the lowest
    TileList TopLayerTiles;                                  // cloths that can be touched
    std::array<TileList, 3> ReturnTilesGroup;  // columns of returned cloths; may contain nulls
    std::vector<TileTouchedData> TileToTouchedData;
    std::array<bool, 4> RuntimeBoosters{};
    // The number of drawers that are giving out a cloth, and of those closing after their last one.
    int GivingDrawers = 0, ClosingDrawers = 0;
    int PendingTouches = 0;  // touches whose cloths haven't left for the tray yet

    bool IsGameEnd() const { return CurrentState != State::Running; }
    bool IsWin() const;  // no cloth is left
    bool IsUsingBooster() const { return Contains(RuntimeBoosters, true); }
    bool IsAnyMoving() const;
    std::vector<TileList>& LayersOf(const TileController& tile);

    // Copies the state of another game, with cloths of its own.
    void CopyFrom(const GameManager& other, const TileServices& services);
};

// Changes pointers to the cloths of one game into pointers to those of its copy.
class PointerMap {
public:
    PointerMap(const GameManager& from, GameManager& to)
        : from_(from.TotalTileControllerOnMap.data()), to_(to.TotalTileControllerOnMap.data()) {}

    void Replace(TileList& list) const {
        for (TileController*& tile : list)
            if (tile) tile = to_ + (tile - from_);
    }

private:
    const TileController* from_;
    TileController* to_;
};

struct GameEndData {
    bool IsWin = false;
    tiles::PlayOnType PlayOnType = tiles::PlayOnType::Returned;
};

// The result of the level. A later one replaces it.
class LevelResult {
public:
    LevelResult(SignalContainer& signalContainer, GameManager& gameManager)
        : signalContainer_(signalContainer), gameManager_(gameManager) {}
    void EndGame(tiles::GameEndData gameEndData);

    std::optional<tiles::GameEndData> GameEndData;

private:
    SignalContainer& signalContainer_;
    GameManager& gameManager_;
};
}  // namespace tiles
