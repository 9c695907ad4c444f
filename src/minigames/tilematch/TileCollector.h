// The tray: equal cloths lie side by side, three of them are sewn together and go. When it is full,
// the game is lost.
#pragma once
#include "GameManager.h"

namespace tiles {
struct IAudioService;

struct TileCollectorServices {
    const TileMatchGameConfig& config;
    TaskRunner& tasks;
    LevelResult& levelResult;
    IAudioService& audioService;
    GameManager& gameManager;
    SignalContainer& signalContainer;
};

class TileCollector {
public:
    explicit TileCollector(const TileCollectorServices& services) : s_(services) {}

    int TotalSlots = 7;
    TileList TileOrder;                 // by the rules: a finished three leaves at once …
    TileList TileOnDisplayList;         // … and for the eye when it has gone
    TileList LastSelectedTileReturned;  // in the order in which they came
    TileList LastSelectedTileUndo;      // since the last three, return or magic

    void AddTile(const TileList& tiles);  // of one touch, from left to right
    void AddAdditionalSlot();
    void CheckWinGame();
    bool IsFull() const { return int(TileOrder.size()) >= TotalSlots; }
    bool IsThreeLeaving() const { return TileOnDisplayList.size() > TileOrder.size(); }
    Vector3 SlotPosition(std::size_t slot) const;

    // For the boosters: they leave the tray, and the others close up.
    TileList ReturnTile();  // at most three, or none
    void UndoTile(const TileList& tiles) { TakeOut(tiles); }
    void ReArrange(const TileList& magicTiles);

    void CopyFrom(const TileCollector& other, const Twins& twins);

private:
    void SetTile(TileController& tile);
    Routine SewTogether(TileList three);
    void UpdateTileOnDisplayPosition();
    void TakeOut(const TileList& tiles);

    const TileCollectorServices& s_;
};
}  // namespace tiles
