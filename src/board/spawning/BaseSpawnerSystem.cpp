#include "BaseSpawnerSystem.h"

#include "IDynamicDifficultyAdjustment.h"
#include "PreDeterminedSpawns.h"
#include "SpawningSettings.h"
#include "StandardSpawningRules.h"
#include "board/level/LevelData.h"
#include "board/systems/IGameBoard.h"

// If the level doesn't have this record, returns one with default values.
template <class T> static const T& GetDataOrDefault(const LevelData& level) {
    static const T asNew;
    const T* const data = level.GetData<T>();
    return data ? *data : asNew;
}

BaseSpawnerSystem::BaseSpawnerSystem(IGameBoard& gameBoard,
                                     IDynamicDifficultyAdjustmentFactory& ddaFactory)
    : gameBoard_(gameBoard),
      ddaFactory_(ddaFactory),
      spawningSettings_(gameBoard.Setup().GetRequired<SpawningSettings>()),
      spawnPoints_(gameBoard.Cells()) {}

void BaseSpawnerSystem::LoadLevelData(const LevelData& levelData) {
    spawningConfiguration_ = &GetDataOrDefault<::SpawningConfiguration>(levelData);
    InitializeSpawningRules(spawningRules_, *gameBoard_.GetSystem<IGoalsTracker>(),
                            GetDataOrDefault<LevelBasicData>(levelData));
}

void BaseSpawnerSystem::InitializeSpawningRules(SpawningRules& spawningRules,
                                                IGoalsTracker& goalsTracker,
                                                const LevelBasicData& levelData) {
    const ::SpawningConfiguration& configuration = SpawningConfiguration();
    auto dda = ddaFactory_.Create(configuration, gameBoard_, levelData);
    dda_ = dda.get();
    spawningRules.clear();
    spawningRules.push_back(
        std::make_unique<PreDeterminedSpawns>(configuration, gameBoard_, QueueDirection()));
    spawningRules.push_back(std::make_unique<StandardSpawningRules>(
        gameBoard_, goalsTracker, spawningSettings_, configuration,
        StandardSpawningRulesOverrider(levelData.type, gameBoard_.MovesTracker()), std::move(dda)));
}

float BaseSpawnerSystem::AdjustedSpawnWeight(const Spawner& spawner) const {
    return dda_->AdjustedSpawnWeight(spawner);
}

void BaseSpawnerSystem::Start() {
    const auto rebuild = [this] {
        spawnPoints_.Rebuild(SpawningConfiguration(), SpawnPointDetector());
    };
    enabledCellsChanged_ = gameBoard_.Cells().EnabledCellsChanged.Connect(rebuild);
    rebuild();
}

void BaseSpawnerSystem::Tick() {
    if (spawningDisabled_) return;
    const std::vector<Cell*>& points = spawnPoints_.IterateSpawnPoints();
    for (std::size_t i = 0; i < points.size() && numToSpawn_ > 0; ++i) {
        if (!ShouldTryToSpawnAt(*points[i])) continue;
        Cell& cell = *points[i];
        Piece* const piece = TrySpawnAt(cell);
        if (!piece) continue;
        piece->SetCell(&cell);
        --numToSpawn_;
    }
}

Piece* BaseSpawnerSystem::TrySpawnAt(const Cell& cell) {
    Piece* piece = nullptr;
    for (const auto& rule : spawningRules_)
        if (rule->TrySpawnAt(cell, piece)) break;
    if (piece) OnPieceSpawned(*piece);
    return piece;
}

std::vector<Coord> BaseSpawnerSystem::BuildSpawnMaskPoints() const {
    std::vector<Coord> points;
    for (const Cell* const cell : spawnPoints_.IterateSpawnPoints())
        points.push_back(cell->coord - SpawnDirection());
    return points;
}
