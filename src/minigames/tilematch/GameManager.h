// Where everything lies in one level: the state that rules, boosters and the tray share.
#pragma once
#include "TileController.h"
#include "foundation/events/event.h"

#include <array>
#include <optional>

namespace tiles {
enum class State { Running, Win, Lose };
enum class Booster { Undo, Shuffle, Magic, Return };
enum class PlayOnType { Returned, Undo };

struct TouchInfo {
    int finger = 0;
    Vector2 place;        // on the table
    bool isLost = false;  // nobody has let go on purpose: the window lost the focus
};

// Heard in the order of subscription, before the one who tells goes on.
struct SignalContainer {
    Event<const TouchInfo&> TouchScreenSignal, TouchReleaseSignal;
    Event<const TileList&> CollectTileSignal;      // they fly to the tray
    Event<const std::string&> ErrorBoosterSignal;  // why it was refused, as a source text
    Event<bool> GameEndSignal;                     // whether it is won
    Event<TileController&> GenerateTileSignal;     // a drawer gives out a cloth
    Event<TileController&, TileController&>
        RevertTileGeneratedSignal;                              // the drawer, what came back
    Event<TileController&, TileController&> UncoverTileSignal;  // who is free, who lay upon it
};

struct TileTouchedData {
    TileController* tile;
    int finger;
    double touchedTime;
    TileList lifted;  // with the partner, if there is one
};

class GameManager {
public:
    State CurrentState = State::Running;
    std::vector<TileController>
        TotalTileControllerOnMap;  // all there ever are; they keep their places
    std::vector<TileList> RevealTileLayers, HideTileLayers;  // what lies there, 0 is the lowest
    TileList TopLayerTiles;                                  // who can be touched
    std::array<TileList, 3> ReturnTilesGroup;  // columns of cloths that came back; some may be gone
    std::vector<TileTouchedData> TileToTouchedData;
    std::array<bool, 4> RuntimeBoosters{};
    int GivingDrawers = 0, ClosingDrawers = 0;  // a cloth is coming out; it was the last one
    int ComingLoose = 0;  // touches whose cloths have yet to leave for the tray

    bool IsGameEnd() const { return CurrentState != State::Running; }
    bool IsWin() const;  // nothing is left
    bool IsUsingBooster() const { return Contains(RuntimeBoosters, true); }
    bool IsAnyOnItsWay() const;
    std::vector<TileList>& LayersOf(const TileController& tile);

    // The same state with cloths of its own, for another game.
    void CopyFrom(const GameManager& other, const TileServices& services);
};

// Leads pointers to the cloths of one game to those of its copy.
class Twins {
public:
    Twins(const GameManager& from, GameManager& to)
        : from_(from.TotalTileControllerOnMap.data()), to_(to.TotalTileControllerOnMap.data()) {}

    void Lead(TileList& list) const {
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

// How it ended. A later end replaces the one before.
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
