#include "GameController.h"

#include "TileMatchGameConfig.h"
#include "TileMatchLevel.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/time/clock.h"

#include <cmath>

namespace tiles {
using enum TileAbility;

GameController::GameController(const GameControllerServices& services) : services_(services) {
    SignalContainer& signals = services_.signalContainer;
    connections_.push_back(signals.TouchScreenSignal.Connect(
        [this](const TouchInfo& touch) { OnTouchScreen(touch); }));
    connections_.push_back(signals.TouchReleaseSignal.Connect(
        [this](const TouchInfo& touch) { OnTouchRelease(touch); }));
    connections_.push_back(signals.GenerateTileSignal.Connect(
        [this](TileController& generator) { services_.tasks.Start(OnGenerateTile(&generator)); }));
    connections_.push_back(signals.UncoverTileSignal.Connect(
        [this](TileController& uncovered, TileController& selected) {
            services_.tasks.Start(OnUncoverTile(&uncovered, &selected));
        }));
    connections_.push_back(signals.RevertTileGeneratedSignal.Connect(
        [this](TileController& generator, TileController& reverted) {
            OnRevertGenerateTile(generator, reverted);
        }));
}

// ---------------------------------------------------------------- laying the table
static TileDataState DataOf(const LaidOutTile& laid, bool isOnTop) {
    TileDataState data;
    data.TileAbilities = laid.abilities;
    data.AbilityCounterStates = laid.counters;
    data.TileImgName = laid.pattern;
    data.Layer = laid.layer;
    data.GroupType = laid.group;
    data.MapPos = laid.position;
    data.IsCovered = !isOnTop;
    for (const TileAbility ability : laid.abilities)
        if (TileConfigs::HasCondition(ability))
            data.AbilityConditions.push_back({ability, ability == GluedAbility && isOnTop});
    return data;
}

void GameController::StartGame(const std::vector<LaidOutTile>& level) {
    GameManager& game = services_.gameManager;
    for (const LaidOutTile& laid : level) {
        auto& layers =
            laid.group == GroupType::Reveal ? game.RevealTileLayers : game.HideTileLayers;
        layers.resize(std::max(layers.size(), std::size_t(laid.layer) + 1));
    }
    game.TotalTileControllerOnMap.reserve(level.size());  // pointers to them stay valid from now on
    for (const LaidOutTile& laid : level) {
        auto& layers =
            laid.group == GroupType::Reveal ? game.RevealTileLayers : game.HideTileLayers;
        const bool isOnTop = std::size_t(laid.layer) + 1 == layers.size();
        TileController& tile = game.TotalTileControllerOnMap.emplace_back(services_.tileServices,
                                                                          DataOf(laid, isOnTop));
        layers[std::size_t(laid.layer)].push_back(&tile);
        tile.SetVisible(!laid.isInDrawer);
    }
    for (std::size_t i = 0; i < level.size(); ++i)
        for (const int linked : level[i].links)
            game.TotalTileControllerOnMap[i].Data.LinkedTiles.push_back(
                &game.TotalTileControllerOnMap[std::size_t(linked)]);
    for (const auto* const layers : {&game.RevealTileLayers, &game.HideTileLayers})
        if (!layers->empty())
            for (TileController* const tile : layers->back())
                services_.tileHelper.AddTileToTopLayer(*tile);
}

// ---------------------------------------------------------------- touches
bool GameController::IsFree(const TileController* tile) const {
    return Contains(services_.gameManager.TopLayerTiles, tile) && !tile->IsTaken();
}

bool GameController::IsBlocked(const TileController& tile) const {
    return tile.Data.CanNotSelectTile() || !services_.tileHelper.CheckTileCondition(tile);
}

void GameController::OnTouchScreen(const TouchInfo& touch) {
    GameManager& game = services_.gameManager;
    if (game.IsGameEnd() || game.IsUsingBooster()) return;
    const Vector3 half = TileMatchGameConfig::TileSize * 0.5f;
    const auto isTouched = [&](const TileController* tile) {
        return std::abs(touch.position.x - tile->Data.MapPos.x) <= half.x &&
               std::abs(touch.position.y - tile->Data.MapPos.y) <= half.y && !tile->IsTaken() &&
               !Contains(game.TileToTouchedData, tile, &TileTouchedData::tile);
    };
    const auto found = std::ranges::find_if(game.TopLayerTiles, isTouched);
    if (found == game.TopLayerTiles.end()) return;
    const TileList selected = services_.tileHelper.GetSelectedTiles(**found);
    game.TileToTouchedData.push_back({*found, touch.finger, frameClock.time, selected});
    for (TileController* const tile : selected) {
        if (tile->Data.CanNotSelectTile()) continue;
        const TileController* const partner =
            selected[tile == selected.front() ? selected.size() - 1 : 0];
        tile->OnMouseDown((tile->Data.MapPos.x - partner->Data.MapPos.x) *
                          (services_.config.OnSelectedTileScale - 1) * 0.5f);
    }
}

// The cloth may have been covered since it was touched, by a booster or a cloth that came back. A
// full tray takes no more: it only waits for cloths that are already on their way.
void GameController::OnTouchRelease(const TouchInfo& touch) {
    GameManager& game = services_.gameManager;
    const auto found =
        std::ranges::find(game.TileToTouchedData, touch.finger, &TileTouchedData::finger);
    if (game.IsGameEnd() || found == game.TileToTouchedData.end()) return;
    const TileTouchedData pressed = *found;
    game.TileToTouchedData.erase(found);
    const TileList selected = services_.tileHelper.GetSelectedTiles(*pressed.tile);
    const bool isInTime = !touch.isCancelled && frameClock.time - pressed.touchedTime <=
                                                    double(services_.config.SelectInterval);
    const auto isFree = [this](const TileController* tile) { return IsFree(tile); };
    if (isInTime && !services_.tileCollector.IsFull() && std::ranges::all_of(selected, isFree))
        services_.tasks.Start(SelectTile(selected, pressed.tile));
    else
        PutDown(pressed.lifted);
}

// Puts the cloths back where they were, unless they've been taken in the meantime.
void GameController::PutDown(const TileList& tiles) {
    for (TileController* const tile : tiles)
        if (!tile->IsTaken() && tile->Data.TileState != TileState::Popped) tile->OnMouseUp();
}

Routine GameController::SelectTile(TileList selectedTiles, TileController* tileGotTouched) {
    if (std::ranges::any_of(selectedTiles, [this](const auto* tile) { return IsBlocked(*tile); })) {
        PutDown(selectedTiles);
        co_return;
    }
    for (TileController* const tile : selectedTiles) tile->DisableSelected();
    TileList free = services_.gameManager.TopLayerTiles;
    std::ranges::stable_partition(free, [=](const auto* tile) { return tile == tileGotTouched; });
    Tasks abilities;
    for (TileController* const tile : free)
        Append(abilities, services_.processAbilitySystem.ProcessAbility(*tile, selectedTiles));
    for (TileController* const tile : selectedTiles) services_.tileHelper.RefreshTile(*tile);
    LoseIfStuck();

    ++services_.gameManager.PendingTouches;
    co_yield WaitFor(std::move(abilities));
    --services_.gameManager.PendingTouches;
    for (TileController* const tile : free)
        if (!tile->IsTaken()) tile->UpdateTileState(TileState::OnMap);
    for (TileController* const tile : selectedTiles)
        tile->UpdateTileState(TileState::BeingCollected);
    std::ranges::stable_sort(selectedTiles, {},
                             [](const auto* tile) { return tile->Pose.position.now.x; });
    services_.tileHelper.PostProcessAbility(selectedTiles);
}

// Cloths that are still coming out of a drawer will be free in a moment.
void GameController::LoseIfStuck() const {
    const GameManager& game = services_.gameManager;
    const bool isStuck =
        game.GivingDrawers == 0 && !game.TopLayerTiles.empty() &&
        std::ranges::none_of(game.TopLayerTiles, [this](const TileController* tile) {
            return tile->Data.CanNotSelectTile() || services_.tileHelper.CheckTileCondition(*tile);
        });
    if (isStuck) services_.levelResult.EndGame({.IsWin = false});
}

Routine GameController::OnUncoverTile(TileController* uncovered, TileController* selected) {
    co_yield WaitFor(services_.processAbilitySystem.ProcessAbility(
        *uncovered, {selected}, services_.config.UncoverIgnoreAbility));
    if (!uncovered->IsTaken()) uncovered->UpdateTileState(TileState::OnMap);
}

// ---------------------------------------------------------------- drawers
void GameController::ChangeLayer(TileController& tile, int layer) {
    std::vector<TileList>& layers = services_.gameManager.LayersOf(tile);
    std::erase(layers[std::size_t(tile.Data.Layer)], &tile);
    layers[std::size_t(layer)].push_back(&tile);
    tile.Data.Layer = layer;
}

// The next cloth slides out below the drawer, as soon as the front is open
// (GeneratorAbilityFx.json). It's free once it has arrived there.
Routine GameController::OnGenerateTile(TileController* generator) {
    TileDataState& drawer = generator->Data;
    const auto isInside = [&drawer](const TileController* tile) {
        return tile->Data.IsCovered && tile->Data.MapPos == drawer.MapPos;
    };
    const auto next = std::ranges::find_if(drawer.LinkedTiles, isInside);
    if (next == drawer.LinkedTiles.end()) co_return;
    TileController* const tile = *next;
    ++services_.gameManager.GivingDrawers;
    co_yield OnExit([this] { --services_.gameManager.GivingDrawers; });

    for (TileController* const inside : drawer.LinkedTiles)
        if (isInside(inside)) inside->SetVisible(false);
    tile->Pose.scale.Set(TileMatchGameConfig::TileSize * 0.45f);
    tile->Pose.position.Set(drawer.MapPos + Vector3(0, -0.5f));
    ChangeLayer(*tile, drawer.Layer);
    tile->Data.MapPos = drawer.MapPos + Vector3(0, -TileMatchGameConfig::TileSize.y);
    tile->UpdateTileCoverState(false, 0);
    tile->Data.TileAbilities.push_back(TriggerGenerateAbility);
    tile->DoScale(1, 0.4f, "OutQuad");
    if (const int* const counter = drawer.FindCounter(GeneratorAbility); counter && *counter == 1)
        std::erase(tile->Data.LinkedTiles, generator);

    co_yield FiberHelper::Wait(14 / 60.0f);
    tile->SetVisible(true);
    tile->UpdateImgSortingOrder(2);
    co_yield WaitFor(tile->MoveAnim(tile->Data.MapPos, 0.3f));
    services_.tileHelper.AddTileToTopLayer(*tile);
}

// The cloth that came out after this one goes back in first. If the drawer was empty, it reappears.
void GameController::OnRevertGenerateTile(TileController& generator, TileController& reverted) {
    TileDataState& drawer = generator.Data;
    const auto isOut = [this](const TileController* tile) {
        return IsFree(tile) && tile->Data.GroupType != GroupType::Returned;
    };
    const auto next = std::ranges::find_if(drawer.LinkedTiles, isOut);
    if (next != drawer.LinkedTiles.end()) {
        TileController& tile = **next;
        if (drawer.TileState == TileState::Popped) {
            generator.SetVisible(true);
            drawer.TileState = TileState::OnMap;
            services_.tileHelper.CoverTile(generator);
            std::erase(drawer.CompletedAbilities, GeneratorAbility);
        }
        ++*drawer.FindCounter(GeneratorAbility);
        services_.tileHelper.RemoveTileOutOfTopLayer(tile);
        std::erase(tile.Data.TileAbilities, TriggerGenerateAbility);
        if (!Contains(tile.Data.LinkedTiles, &generator))
            tile.Data.LinkedTiles.push_back(&generator);
        tile.Data.MapPos = drawer.MapPos;
        tile.MoveAnim(drawer.MapPos, 0.4f);
        ChangeLayer(tile, drawer.Layer - 1);
        tile.UpdateImgSortingOrder(2);
        tile.UpdateTileCoverState(true, 0.2f);
    }
    drawer.LinkedTiles.insert(drawer.LinkedTiles.begin(), &reverted);
}
}  // namespace tiles
