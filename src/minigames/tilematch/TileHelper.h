// Who lies upon whom, and so who is free.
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

    void RefreshTile(TileController& tile);  // it leaves the table
    void CoverTile(TileController& tile);    // it comes back to its place there
    void UncoverUnderLayer(TileController& tile);
    void AddTileToTopLayer(TileController& tile);
    void RemoveTileOutOfTopLayer(TileController& tile);

    bool CheckTileCondition(const TileController& tile) const;  // nothing holds it
    TileList GetSelectedTiles(TileController& tile) const;      // who comes along with it
    void OnBackToMap(TileDataState& data) const;  // hardly anything is left of its abilities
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

// Whether one lies partly upon the other, whatever their layers.
bool Overlap(Vector3 a, Vector3 b);
}  // namespace tiles
