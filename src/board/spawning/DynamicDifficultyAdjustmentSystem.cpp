#include "DynamicDifficultyAdjustmentSystem.h"

#include "DynamicDifficultyAdjustmentDatabase.h"
#include "MockedDynamicDifficultyAdjustment.h"
#include "board/level/LevelBasicData.h"
#include "board/level/LevelData.h"
#include "board/level/TutorialDefinition.h"
#include "engine/node/templates.h"
#include "foundation/log/log.h"

static constexpr LogCategory difficultyLog{"Difficulty"};

// ---------------------------------------------------------------- data
template <class Data, class Find>
std::shared_ptr<const Data> DynamicDifficultyAdjustmentDataRetriver::FindOrMock(
    const std::optional<std::string>& id, Find find) const {
    if (id) {
        using Database = DynamicDifficultyAdjustmentDatabase;
        const auto* const database =
            Templates::Current().FindData<Database>(Database::RESOURCES_PATH);
        if (auto found = database ? (database->*find)(*id) : nullptr) return found;
        if (loggedIds_.insert(*id).second)
            Log::Warning(difficultyLog, "Levels aren't adjusted, because there is no set \"{0}\"",
                         *id);
    }
    return std::make_shared<MockedSpawnData>();
}

std::shared_ptr<const IAttemptsSpawnData>
DynamicDifficultyAdjustmentDataRetriver::GetAttemptsSpawnData(LevelDifficulty difficulty) const {
    if (override_) return override_->GetAttemptsSpawnData();
    return FindOrMock<IAttemptsSpawnData>(
        dataIds_.TryFindAvailableAttemptsSpawnDataWithId(difficulty),
        &DynamicDifficultyAdjustmentDatabase::FindAttemptsSpawnDataWithId);
}

std::shared_ptr<const IGoalDistanceSpawnData>
DynamicDifficultyAdjustmentDataRetriver::GetGoalDistanceSpawnData(
    LevelDifficulty difficulty) const {
    if (override_) return override_->GetGoalDistanceSpawnData();
    return FindOrMock<IGoalDistanceSpawnData>(
        dataIds_.TryFindAvailableGoalDistanceSpawnDataWithId(difficulty),
        &DynamicDifficultyAdjustmentDatabase::FindGoalDistanceSpawnDataWithId);
}

// ---------------------------------------------------------------- for each board
std::unique_ptr<IDynamicDifficultyAdjustment> DynamicDifficultyAdjustmentFactory::Create(
    const SpawningConfiguration& spawningConfiguration, IGameBoard& gameBoard,
    const LevelBasicData& levelData) {
    if (ignoreDynamicDifficultyAdjustment)
        return std::make_unique<MockedDynamicDifficultyAdjustment>();
    return std::make_unique<DynamicDifficultyAdjustment>(services_, spawningConfiguration,
                                                         gameBoard, levelData.difficulty);
}

// Tutorials only work with the pieces that their level was made for.
void DynamicDifficultyAdjustmentFacade::CheckIfWeNeedToIgnore(const LevelData& levelData) {
    factory_.ignoreDynamicDifficultyAdjustment = levelData.GetData<TutorialDefinition>();
}

DynamicDifficultyAdjustmentSystem::DynamicDifficultyAdjustmentSystem(
    const IDynamicDifficultyAdjustmentDataIds& dataIds,
    const IDynamicDifficultyAdjusmentPieceIds& pieceIds,
    IDynamicDifficultyAdjustmentListener& listener)
    : dataRetriever(dataIds),
      factory({dataRetriever, levelAttemptsReader, pieceIds, listener, events}),
      facade(factory, events, dataRetriever, levelAttemptsReader) {}

// ---------------------------------------------------------------- for a single board
namespace {
struct NoDataIds final : IDynamicDifficultyAdjustmentDataIds {
    std::optional<std::string> TryFindAvailableAttemptsSpawnDataWithId(
        LevelDifficulty) const override {
        return {};
    }
    std::optional<std::string> TryFindAvailableGoalDistanceSpawnDataWithId(
        LevelDifficulty) const override {
        return {};
    }
};

struct DifficultyOfBoard {
    explicit DifficultyOfBoard(const IDynamicDifficultyAdjustmentDataIds* dataIds)
        : system(dataIds ? *dataIds : noDataIds, pieceIds, listener) {}

    const NoDataIds noDataIds;
    const DynamicDifficultyAdjusmentPieceIds pieceIds;
    MockedDynamicDifficultyAdjustmentListener listener;
    DynamicDifficultyAdjustmentSystem system;
};
}  // namespace

std::shared_ptr<IDynamicDifficultyAdjustmentFacade> MakeDifficulty(
    int attempts, const IDynamicDifficultyAdjustmentDataIds* dataIds) {
    const auto made = std::make_shared<DifficultyOfBoard>(dataIds);
    made->system.levelAttemptsReader.Register(std::make_shared<FixedLevelAttempts>(attempts));
    return {made, &made->system.facade};
}
