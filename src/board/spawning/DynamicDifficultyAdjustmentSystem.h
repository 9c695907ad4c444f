// Creates everything that adjusts levels. The game has one of these. Replays, and boards loaded by
// a command, have their own.
#pragma once
#include "DynamicDifficultyAdjustment.h"
#include "LevelAttemptsReader.h"

#include <set>

struct IDynamicDifficultyAdjustmentDatabase;

// If no id is set, or there is no such set of data, returns data that adjusts nothing. After
// Override, returns that data instead.
class DynamicDifficultyAdjustmentDataRetriver final
    : public IDynamicDifficultyAdjustmentDataRetriver {
public:
    explicit DynamicDifficultyAdjustmentDataRetriver(
        const IDynamicDifficultyAdjustmentDataIds& dataIds)
        : dataIds_(dataIds) {}

    void Override(
        std::shared_ptr<const IDynamicDifficultyAdjustmentDataRetriverOverride> data) override {
        override_ = std::move(data);
    }
    std::shared_ptr<const IAttemptsSpawnData> GetAttemptsSpawnData(
        LevelDifficulty difficulty) const override;
    std::shared_ptr<const IGoalDistanceSpawnData> GetGoalDistanceSpawnData(
        LevelDifficulty difficulty) const override;

private:
    template <class Data, class Find>
    std::shared_ptr<const Data> FindOrMock(const std::optional<std::string>& id, Find find) const;

    const IDynamicDifficultyAdjustmentDataIds& dataIds_;
    std::shared_ptr<const IDynamicDifficultyAdjustmentDataRetriverOverride> override_;
    mutable std::set<std::string> loggedIds_;
};

class DynamicDifficultyAdjustmentFactory final : public IDynamicDifficultyAdjustmentFactory {
public:
    explicit DynamicDifficultyAdjustmentFactory(const DynamicDifficultyAdjustmentServices& services)
        : services_(services) {}

    std::unique_ptr<IDynamicDifficultyAdjustment> Create(
        const SpawningConfiguration& spawningConfiguration, IGameBoard& gameBoard,
        const LevelBasicData& levelData) override;

    bool ignoreDynamicDifficultyAdjustment = false;  // for the next board

private:
    const DynamicDifficultyAdjustmentServices services_;
};

class DynamicDifficultyAdjustmentFacade final : public IDynamicDifficultyAdjustmentFacade {
public:
    DynamicDifficultyAdjustmentFacade(DynamicDifficultyAdjustmentFactory& factory,
                                      IDynamicDifficultyAdjustmentEvents& events,
                                      IDynamicDifficultyAdjustmentDataRetriver& dataRetriver,
                                      LevelAttemptsReader& levelAttemptsReader)
        : factory_(factory),
          events_(events),
          dataRetriever_(dataRetriver),
          levelAttemptsReader_(levelAttemptsReader) {}

    int LevelAttempts() const override { return levelAttemptsReader_.Attempts(); }
    LevelDifficulty Difficulty() const override { return difficulty_; }
    void SetDifficulty(LevelDifficulty difficulty) override { difficulty_ = difficulty; }
    void CheckIfWeNeedToIgnore(const LevelData& levelData) override;
    IDynamicDifficultyAdjustmentFactory* GetFactory() override { return &factory_; }
    IDynamicDifficultyAdjustmentEvents& GetEvents() override { return events_; }
    IDynamicDifficultyAdjustmentDataRetriver& GetDataRetriever() override { return dataRetriever_; }
    ILevelAttemptsReaderRegistry& GetLevelAttemptsReaderRegistry() override {
        return levelAttemptsReader_;
    }

private:
    DynamicDifficultyAdjustmentFactory& factory_;
    IDynamicDifficultyAdjustmentEvents& events_;
    IDynamicDifficultyAdjustmentDataRetriver& dataRetriever_;
    LevelAttemptsReader& levelAttemptsReader_;
    LevelDifficulty difficulty_{};
};

struct DynamicDifficultyAdjustmentSystem {
    DynamicDifficultyAdjustmentSystem(const IDynamicDifficultyAdjustmentDataIds& dataIds,
                                      const IDynamicDifficultyAdjusmentPieceIds& pieceIds,
                                      IDynamicDifficultyAdjustmentListener& listener);

    LevelAttemptsReader levelAttemptsReader;
    IDynamicDifficultyAdjustmentEvents events;
    DynamicDifficultyAdjustmentDataRetriver dataRetriever;
    DynamicDifficultyAdjustmentFactory factory;
    DynamicDifficultyAdjustmentFacade facade;
};

// For a single board, as if its level had been tried this many times. Without dataIds, nothing is
// adjusted until the data is overridden.
std::shared_ptr<IDynamicDifficultyAdjustmentFacade> MakeDifficulty(
    int attempts = 0, const IDynamicDifficultyAdjustmentDataIds* dataIds = nullptr);
