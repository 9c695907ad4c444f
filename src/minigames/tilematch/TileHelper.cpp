#include "TileHelper.h"

#include "IAudioService.h"

#include <cmath>

namespace tiles {
using enum TileAbility;

bool Overlap(Vector3 a, Vector3 b) { return std::abs(a.x - b.x) < 1 && std::abs(a.y - b.y) < 1; }

static bool IsUnderAny(const TileController& tile, const std::vector<TileList>& layers) {
    for (std::size_t layer = std::size_t(tile.Data.Layer) + 1; layer < layers.size(); ++layer)
        for (const TileController* const above : layers[layer])
            if (Overlap(above->Data.MapPos, tile.Data.MapPos)) return true;
    return false;
}

// ---------------------------------------------------------------- free cloths
void TileHelper::AddTileToTopLayer(TileController& tile) {
    if (Contains(gameManager_.TopLayerTiles, &tile)) return;
    gameManager_.TopLayerTiles.push_back(&tile);
    tile.AddToTopLayer();
}

void TileHelper::RemoveTileOutOfTopLayer(TileController& tile) {
    if (std::erase(gameManager_.TopLayerTiles, &tile)) tile.RemoveOutOfTopLayer();
}

void TileHelper::RefreshTile(TileController& tile) {
    RemoveTileOutOfTopLayer(tile);
    if (tile.Data.GroupType == GroupType::Returned)
        UncoverUnderLayerInReturnedGroup(tile);
    else
        UncoverUnderLayer(tile);
}

void TileHelper::UncoverUnderLayer(TileController& tile) {
    std::vector<TileList>& layers = gameManager_.LayersOf(tile);
    std::erase(layers[std::size_t(tile.Data.Layer)], &tile);
    if (FindLinked(tile.Data, GeneratorAbility)) return;  // the drawer's next cloth comes instead
    TileList uncovered;
    for (int layer = tile.Data.Layer - 1; layer >= 0; --layer)
        for (TileController* const below : layers[std::size_t(layer)])
            if (Overlap(below->Data.MapPos, tile.Data.MapPos) && !IsUnderAny(*below, layers))
                uncovered.push_back(below);
    for (TileController* const below : uncovered) UnCoverTile(*below, tile);
}

// Frees the cloth that is now on top of the column. Others in its middle may have been taken
// before.
void TileHelper::UncoverUnderLayerInReturnedGroup(TileController& tile) {
    TileList& column =
        gameManager_.ReturnTilesGroup[std::size_t(tile.Data.ReturnedState.ReturnedCol)];
    std::ranges::replace(column, &tile, nullptr);
    while (!column.empty() && !column.back()) column.pop_back();
    if (!column.empty() && column.back()->Data.IsCovered) UnCoverTile(*column.back(), tile);
}

void TileHelper::UnCoverTile(TileController& tile, TileController& selected) {
    tile.UpdateTileCoverState(false, 0.2f);
    AddTileToTopLayer(tile);
    signalContainer_.UncoverTileSignal.Raise(tile, selected);
}

void TileHelper::Cover(TileController& tile) {
    tile.UpdateTileCoverState(true, 0.2f);
    RemoveTileOutOfTopLayer(tile);
}

void TileHelper::CoverTile(TileController& tile) {
    AddTileToTopLayer(tile);
    if (tile.Data.GroupType == GroupType::Returned) {
        TileList& column =
            gameManager_.ReturnTilesGroup[std::size_t(tile.Data.ReturnedState.ReturnedCol)];
        if (!column.empty()) Cover(*column.back());
        column.resize(std::size_t(tile.Data.ReturnedState.ReturnedRow));
        column.push_back(&tile);
        return;
    }
    std::vector<TileList>& layers = gameManager_.LayersOf(tile);
    layers[std::size_t(tile.Data.Layer)].push_back(&tile);
    for (int layer = 0; layer < tile.Data.Layer; ++layer)
        for (TileController* const below : layers[std::size_t(layer)])
            if (!below->Data.IsCovered && Overlap(below->Data.MapPos, tile.Data.MapPos))
                Cover(*below);
}

// ---------------------------------------------------------------- cloths that can be taken
bool TileHelper::CheckTileCondition(const TileController& tile) const {
    if (tile.IsTaken() || !tile.Data.AreConditionsMet()) return false;
    const TileController* const partner =
        tile.Data.Has(GluedAbility) ? FindLinked(tile.Data, GluedAbility) : nullptr;
    return !partner || partner->Data.AreConditionsMet();
}

TileList TileHelper::GetSelectedTiles(TileController& tile) const {
    TileList selected{&tile};
    if (!tile.Data.Has(GluedAbility)) return selected;
    for (TileController* const partner : tile.Data.LinkedTiles) {
        if (!partner->Data.Has(GluedAbility) || !Contains(partner->Data.LinkedTiles, &tile))
            continue;
        selected.push_back(partner);
        break;
    }
    return selected;
}

void TileHelper::OnBackToMap(TileDataState& data) const {
    std::vector<TileAbility> abilities{NormalAbility};
    TileList linked;
    const struct {
        TileAbility kept, of;
    } rows[] = {{UnlockAbility, LockAbility}, {TriggerGenerateAbility, GeneratorAbility}};
    for (const auto& [kept, of] : rows) {
        if (!data.Has(kept)) continue;
        abilities.push_back(kept);
        std::ranges::copy_if(data.LinkedTiles, std::back_inserter(linked),
                             [of](const TileController* tile) { return tile->Data.Has(of); });
    }
    data.TileAbilities = std::move(abilities);
    data.LinkedTiles = std::move(linked);
    data.CompletedAbilities.clear();
}

void TileHelper::PostProcessAbility(const TileList& tiles) {
    tileCollector_.AddTile(tiles);
    audioService_.PlaySound("Click");
}
}  // namespace tiles
