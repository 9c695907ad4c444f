// Finds out which cloths cover others, and which are free.
#pragma once
#include "TileCollector.h"

namespace tiles {
class TileHelper {
public:
    TileHelper(GameManager& gameManager, TileCollector& tileCollector, IAudioService& audioService,
               SignalContainer& signalContainer)
        : gameManager_(gameManager),
          tileCollector_(tileCollector),
          audioService_(audioService),
          signalContainer_(signalContainer) {}

    void RefreshTile(TileController& tile);  // call this when it leaves the table
    void CoverTile(TileController& tile);    // call this when it comes back to the table
    void UncoverUnderLayer(TileController& tile);
    void AddTileToTopLayer(TileController& tile);
    void RemoveTileOutOfTopLayer(TileController& tile);

    bool CheckTileCondition(const TileController& tile) const;  // neither held nor taken
    TileList GetSelectedTiles(TileController& tile) const;      // with its partner, if it has one
    void OnBackToMap(TileDataState& data) const;                // removes most of its abilities
    void PostProcessAbility(const TileList& tiles);

private:
    void UnCoverTile(TileController& tile, TileController& selected);
    void UncoverUnderLayerInReturnedGroup(TileController& tile);
    void Cover(TileController& tile);

    GameManager& gameManager_;
    TileCollector& tileCollector_;
    IAudioService& audioService_;
    SignalContainer& signalContainer_;
};

// True if cloths in these places overlap, whatever their layers.
bool Overlap(Vector3 a, Vector3 b);
}  // namespace tiles
