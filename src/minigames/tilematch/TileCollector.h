// The tray. Equal cloths are placed side by side, and three of them are sewn together and
// disappear. When the tray is full, the level is lost.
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
    explicit TileCollector(const TileCollectorServices& services) : services_(services) {}

    int TotalSlots = 7;                 // TileCollectorView can only show 7 or 8
    TileList TileOrder;                 // for the rules: without finished threes
    TileList TileOnDisplayList;         // as shown: with finished threes until they disappear
    TileList LastSelectedTileReturned;  // cloths on the tray, in the order in which they came
    TileList LastSelectedTileUndo;      // cloths that undo can still put back

    void AddTile(const TileList& tiles);  // the cloths of one touch, from left to right
    void AddAdditionalSlot();
    void CheckWinGame();
    bool IsFull() const { return int(TileOrder.size()) >= TotalSlots; }
    bool IsThreeLeaving() const { return TileOnDisplayList.size() > TileOrder.size(); }
    Vector3 SlotPosition(std::size_t slot) const;

    // For the boosters. These cloths leave the tray, and the others close the gaps.
    TileList ReturnTile();  // up to three
    void UndoTile(const TileList& tiles) { TakeOut(tiles); }
    void ReArrange(const TileList& magicTiles);

    void CopyFrom(const TileCollector& other, const PointerMap& twins);

private:
    void SetTile(TileController& tile);
    Routine SewTogether(TileList three);
    void UpdateTileOnDisplayPosition();
    void TakeOut(const TileList& tiles);

    const TileCollectorServices& services_;
};
}  // namespace tiles
