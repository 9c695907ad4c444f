#include "GameController.h"
#include "TileMatchGameConfig.h"
#include "foundation/random/random.h"

namespace tiles {
using enum TileAbility;

bool GameController::CanUseBooster() const {
    return !services_.gameManager.IsGameEnd() && !services_.gameManager.IsUsingBooster();
}

static Routine RunBooster(Routine work, bool* isUsed) {
    co_yield OnExit([isUsed] { *isUsed = false; });
    co_yield std::move(work);
}

void GameController::Use(Booster booster, Routine work) {
    bool& isUsed = services_.gameManager.RuntimeBoosters[std::size_t(booster)];
    isUsed = true;
    services_.tasks.Start(RunBooster(std::move(work), &isUsed));
}

// ---------------------------------------------------------------- undo
// Also puts back the partner that the cloth was basted to, if it's still in the history.
void GameController::Undo() {
    if (!CanUseBooster() || services_.gameManager.IsAnyMoving()) return;
    const TileList& history = services_.tileCollector.LastSelectedTileUndo;
    if (history.empty())
        return services_.signalContainer.ErrorBoosterSignal.Raise(
            services_.config.CanNotUseUndoMessage);
    TileController* const last = history.back();
    TileController* const partner =
        last->Data.Has(GluedAbility) ? FindLinked(last->Data, GluedAbility) : nullptr;
    TileList tiles;
    if (partner && Contains(history, partner)) tiles.push_back(partner);
    tiles.push_back(last);
    Use(Booster::Undo, PutBack(std::move(tiles)));
}

Routine GameController::PutBack(TileList tiles) {
    services_.tileCollector.UndoTile(tiles);
    Tasks work;
    for (TileController* const tile : tiles) {
        work.push_back(tile->MoveAnim(tile->Data.MapPos, 0.35f));
        tile->UpdateTileState(TileState::OnMap);
        services_.tileHelper.CoverTile(*tile);
        const std::vector<TileAbility> others = tile->Data.TileAbilities;
        tile->Data.TileAbilities.push_back(UndoAbility);
        Append(work, services_.processAbilitySystem.ProcessAbility(*tile, {tile}, others));
    }
    co_yield WaitFor(std::move(work));
    for (TileController* const tile : tiles) tile->UpdateTileState(TileState::OnMap);
}

// ---------------------------------------------------------------- shuffle
void GameController::Shuffle() {
    if (CanUseBooster()) Use(Booster::Shuffle, ShufflePatterns());
}

// Shuffles the patterns of all cloths that aren't on the tray. The cloths stay in their places.
Routine GameController::ShufflePatterns() {
    TileList places;
    for (TileController& tile : services_.gameManager.TotalTileControllerOnMap)
        if (tile.Data.TileState == TileState::OnMap && !tile.Data.CanNotSelectTile())
            places.push_back(&tile);
    TileList left = places;
    VellumRandom random;
    for (TileController* const place : places) {
        const auto pick = left.begin() + random.Range(0, int(left.size()));
        ShuffleData& plan = (*pick)->Data.ShuffleData;
        plan.ShufflePos = place->Pose.position.now;
        plan.ShuffleSortingOrder = place->Data.Layer;
        plan.ShuffleCoverState = place->Data.IsCovered;
        place->Data.ShuffleData.ShuffleImgName = (*pick)->Data.TileImgName;
        left.erase(pick);
    }
    Tasks flights;
    for (TileController* const tile : places) flights.push_back(tile->OnShuffle());
    co_yield WaitFor(std::move(flights));
}

// ---------------------------------------------------------------- magic
void GameController::Magic() {
    if (!CanUseBooster() || services_.gameManager.IsAnyMoving() ||
        services_.tileCollector.IsThreeLeaving())
        return;
    TileList three = FindMagicTiles();
    if (three.empty())
        return services_.signalContainer.ErrorBoosterSignal.Raise(
            services_.config.CanNotUseMagicMessage);
    Use(Booster::Magic, TakeByMagic(std::move(three)));
}

// Cloths that are still in a drawer stay there.
bool GameController::CanGetByMagic(const TileController& tile) const {
    return tile.Data.TileState != TileState::Popped && !tile.Data.CanNotSelectTile() &&
           (!tile.Data.IsCovered || !FindLinked(tile.Data, GeneratorAbility));
}

// Returns the first three equal cloths that it finds.
TileList GameController::FindMagicTiles() {
    std::vector<TileList> equal;
    for (TileController& tile : services_.gameManager.TotalTileControllerOnMap) {
        if (!CanGetByMagic(tile)) continue;
        auto group = std::ranges::find(equal, tile.Data.TileImgName, [](const TileList& one) {
            return one.front()->Data.TileImgName;
        });
        if (group == equal.end()) group = equal.insert(equal.end(), TileList());
        group->push_back(&tile);
        if (group->size() == 3) return *group;
    }
    return {};
}

Routine GameController::TakeByMagic(TileList three) {
    constexpr float apart = TileMatchGameConfig::TileSize.x;
    const Vector3 middle(services_.config.LevelPosX, services_.config.LevelPosY);
    Tasks flights, abilities;
    TileList collected;
    for (std::size_t i = 0; i < three.size(); ++i) {
        TileController& tile = *three[i];
        tile.UpdateTileCoverState(false, 0.2f);
        tile.HighlightLayer(true);
        flights.push_back(tile.MoveAnim(middle + Vector3((float(i) - 1) * apart, 0), 0.4f));
        if (tile.Data.TileState == TileState::OnMap) services_.tileHelper.RefreshTile(tile);
        if (tile.Data.TileState == TileState::Collected) collected.push_back(&tile);
        tile.DisableSelected();
        const TileList linked = tile.Data.LinkedTiles;
        for (TileController* const other : linked) other->RemoveAbilityAfterMagic();
        tile.RemoveAbilityAfterMagic();
    }
    services_.tileCollector.ReArrange(collected);
    const TileList free = services_.gameManager.TopLayerTiles;
    for (TileController* const tile : three) tile->UpdateTileState(TileState::BeingExecuted);
    for (TileController* const tile : three)
        for (TileController* const other : free)
            Append(abilities, services_.processAbilitySystem.ProcessAbility(*other, {tile}));
    co_yield WaitFor(std::move(abilities));
    for (TileController* const tile : free) tile->UpdateTileState(TileState::OnMap);
    co_yield WaitFor(std::move(flights));
    Tasks grow;
    for (TileController* const tile : three) grow.push_back(tile->DoScale(1.2f, 0.4f));
    co_yield WaitFor(std::move(grow));
    for (TileController* const tile : three) {
        tile->Pop();
        tile->HighlightLayer(false);
    }
    services_.tileCollector.CheckWinGame();
    LoseIfStuck();
}

// ---------------------------------------------------------------- the tray
void GameController::ReturnTile() {
    if (!CanUseBooster() || services_.gameManager.IsAnyMoving() ||
        services_.tileCollector.IsThreeLeaving())
        return;
    TileList returned = services_.tileCollector.ReturnTile();
    if (returned.empty())
        return services_.signalContainer.ErrorBoosterSignal.Raise(
            services_.config.RevertTileMessage);
    Use(Booster::Return, PlaceInSideColumns(std::move(returned)));
}

// Places the cloths on the three columns, the last one first.
Routine GameController::PlaceInSideColumns(TileList returned) {
    constexpr float nextRow = -0.1f, nextColumn = -1.5f;
    Tasks flights;
    for (std::size_t col = 0; col < returned.size(); ++col) {
        TileController& tile = *returned[returned.size() - 1 - col];
        const int row = int(services_.gameManager.ReturnTilesGroup[col].size());
        services_.tileHelper.OnBackToMap(tile.Data);
        tile.OnReturnBack(row, int(col));
        tile.Data.MapPos = services_.config.ReturnTileGroupFirstPos +
                           Vector2(nextRow * float(row), nextColumn * float(col));
        flights.push_back(tile.MoveAnim(tile.Data.MapPos, 0.4f));
        services_.tileHelper.CoverTile(tile);
        tile.HighlightLayer(true);
    }
    co_yield WaitFor(std::move(flights));
    for (TileController* const tile : returned) tile->HighlightLayer(false);
}

void GameController::ActiveAdditionalSlot() {
    if (CanUseBooster()) services_.tileCollector.AddAdditionalSlot();
}
}  // namespace tiles
