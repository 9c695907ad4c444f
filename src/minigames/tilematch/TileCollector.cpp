/*
 * Keeps the cloths in the tray, groups equal ones and sews threes together. TileOrder holds the
 * cloths that still count, while TileOnDisplayList also holds finished threes until they pop, so
 * slots on screen can stay occupied after the rules have freed them. AddTile() passes each cloth
 * to SetTile(), which may start SewTogether() as a task, and that one ends by checking for a win.
 * Two further lists remember which cloths the boosters may take back.
 */
#include "TileCollector.h"

#include "IAudioService.h"
#include "TileMatchGameConfig.h"
#include "foundation/fibers/fiber_helper.h"

namespace tiles {
static void RemoveAll(TileList& list, const TileList& gone) {
    std::erase_if(list, [&gone](TileController* tile) { return Contains(gone, tile); });
}

Vector3 TileCollector::SlotPosition(std::size_t slot) const {
    const float step = TileMatchGameConfig::TileSize.x + services_.config.TileCollectorOffSet;
    // Centres the row: with 8 slots, slot 0 lies 3.5 steps left of the middle and slot 7 lies 3.5
    // steps right.
    const float fromTheMiddle = float(slot) - float(TotalSlots - 1) / 2;
    return services_.config.TrayPos + Vector2{fromTheMiddle * step, 0};
}

void TileCollector::AddTile(const TileList& tiles) {
    services_.signalContainer.CollectTileSignal.Raise(tiles);
    for (TileController* const tile : tiles) {
        // Both lists get the cloth before SetTile(), which removes it again if it completes a
        // three.
        LastSelectedTileReturned.push_back(tile);
        LastSelectedTileUndo.push_back(tile);
        SetTile(*tile);
    }
    // Cloths that were touched before, but take longer to come loose, may still complete a three.
    if (IsFull() && services_.gameManager.PendingTouches == 0)
        services_.levelResult.EndGame({.IsWin = false});
}

// Removes a finished three from TileOrder immediately, so that it doesn't count when AddTile()
// checks whether the tray is full.
void TileCollector::SetTile(TileController& tile) {
    const auto isEqual = [&tile](const TileController* other) {
        return other->Data.TileImgName == tile.Data.TileImgName;
    };
    const auto twin = std::find_if(TileOrder.rbegin(), TileOrder.rend(), isEqual);
    if (twin == TileOrder.rend()) {
        TileOrder.push_back(&tile);
        TileOnDisplayList.push_back(&tile);
    } else {
        // Goes right behind the last equal cloth: A B plus A gives A A B. This line must come
        // before the insertion into TileOrder, which invalidates the iterator twin.
        TileOnDisplayList.insert(std::ranges::find(TileOnDisplayList, *twin) + 1, &tile);
        TileOrder.insert(twin.base(), &tile);
    }
    const auto place = std::ranges::find(TileOnDisplayList, &tile) - TileOnDisplayList.begin();
    // Set before UpdateTileOnDisplayPosition(), which then finds the new cloth's place unchanged
    // and doesn't start a second move.
    tile.Data.CollectorPos = SlotPosition(std::size_t(place));
    tile.CollectAnim(tile.Data.CollectorPos);
    UpdateTileOnDisplayPosition();

    TileList three;
    std::ranges::copy_if(TileOrder, std::back_inserter(three), isEqual);
    if (three.size() < 3) return;
    // A finished three ends undo for the cloths before it too, while the list for ReturnTile()
    // only loses the three.
    LastSelectedTileUndo.clear();
    RemoveAll(TileOrder, three);
    RemoveAll(LastSelectedTileReturned, three);
    services_.tasks.Start(SewTogether(std::move(three)));
}

Routine TileCollector::SewTogether(TileList three) {
    co_yield FiberHelper::Wait(0.4f);
    Tasks grow;
    for (TileController* const tile : three) {
        grow.push_back(tile->DoScale(1.2f, 0.2f));
        tile->Pose.isBlurred = true;
    }
    co_yield WaitFor(std::move(grow));
    const auto hasArrived = [](const TileController* tile) {
        return tile->Data.TileState == TileState::Collected;
    };
    while (!std::ranges::all_of(three, hasArrived)) co_yield NextStep;
    // The cloths pop before CheckWinGame(), since IsWin() wants all cloths to be Popped. Until
    // they leave the display list, their neighbours don't close the gap.
    for (TileController* const tile : three) tile->Pop();
    services_.audioService.PlaySound("Match_3");
    RemoveAll(TileOnDisplayList, three);
    UpdateTileOnDisplayPosition();
    CheckWinGame();
}

// Cloths that are already on their way to the right place keep flying.
void TileCollector::UpdateTileOnDisplayPosition() {
    for (std::size_t i = 0; i < TileOnDisplayList.size(); ++i) {
        TileController& tile = *TileOnDisplayList[i];
        const Vector3 place = SlotPosition(i);
        if (std::exchange(tile.Data.CollectorPos, place) != place) tile.MoveAnim(place, 0.4f);
    }
}

void TileCollector::AddAdditionalSlot() {
    // Sets the number instead of adding to it, so a second call changes nothing.
    TotalSlots = 8;
    UpdateTileOnDisplayPosition();
}

void TileCollector::CheckWinGame() {
    if (services_.gameManager.IsWin()) services_.levelResult.EndGame({.IsWin = true});
}

// ---------------------------------------------------------------- boosters
void TileCollector::TakeOut(const TileList& tiles) {
    for (TileList* const list :
         {&TileOrder, &TileOnDisplayList, &LastSelectedTileReturned, &LastSelectedTileUndo})
        RemoveAll(*list, tiles);
    UpdateTileOnDisplayPosition();
}

// Returns up to three cloths in the order in which they came. If there are more, returns the last
// three, the newest first.
TileList TileCollector::ReturnTile() {
    const TileList& all = LastSelectedTileReturned;
    // Of 1 2 3 4 5 this takes 5 4 3; of 1 2 it takes 1 2. It has to be a copy, as TakeOut()
    // shrinks the list it came from.
    const TileList back = all.size() > 3 ? TileList(all.rbegin(), all.rbegin() + 3) : all;
    // With nothing to return, the undo list is kept.
    if (back.empty()) return back;
    LastSelectedTileUndo.clear();
    TakeOut(back);
    return back;
}

void TileCollector::ReArrange(const TileList& magicTiles) {
    LastSelectedTileUndo.clear();
    TakeOut(magicTiles);
}

void TileCollector::CopyFrom(const TileCollector& other, const PointerMap& twins) {
    TotalSlots = other.TotalSlots;
    TileOrder = other.TileOrder;
    TileOnDisplayList = other.TileOnDisplayList;
    LastSelectedTileReturned = other.LastSelectedTileReturned;
    LastSelectedTileUndo = other.LastSelectedTileUndo;
    for (TileList* const list :
         {&TileOrder, &TileOnDisplayList, &LastSelectedTileReturned, &LastSelectedTileUndo})
        twins.Replace(*list);
}
}  // namespace tiles
