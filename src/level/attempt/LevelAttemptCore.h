// The part of an attempt that needs no screen: the level, its board, and what is measured on it.
// Simulated attempts also use it.
#pragma once
#include "level/session/ILevelAttemptFlow.h"

#include <memory>

class LevelMetrics;
class LevelPlayState;
struct IBoosterModel;
struct IDynamicDifficultyAdjustmentFacade;
struct IGameboardAccess;
struct IGameboardFacade;
struct IInventoryService;
struct ILevelInfo;
struct ILevelInfoFetcher;
struct IMovesAdjustment;

struct LevelAttemptCoreServices {
    ILevelInfoFetcher& levelInfoFetcher;
    IGameboardAccess& gameboardAccess;
    IMovesAdjustment& movesAdjustment;
    IDynamicDifficultyAdjustmentFacade& difficulty;
    IInventoryService& inventory;
    IBoosterModel& boosters;
};

class LevelAttemptCore : public ILevelAttemptFlow {
public:
    explicit LevelAttemptCore(const LevelAttemptCoreServices& services);
    ~LevelAttemptCore() override;

    std::optional<LevelPlayingContext> TryLoadingNextAvailableLevel(
        ILevelSessionDataWriter& data) override;
    void Initialize(ILevelSessionDataWriter& data) override;
    bool CompletedLevel() const override;

    const ILevelInfo* LevelInfo() const { return levelInfo_.get(); }  // null until it's loaded
    // Null until the level is loaded, and if loading fails.
    IGameboardFacade* Gameboard() const { return gameboard_.get(); }
    const LevelMetrics* Metrics() const { return metrics_.get(); }

protected:
    // Tells the player which level file can't be played. The error is already in the log.
    virtual void ShowBrokenLevelError(const std::string&) const {}

    std::shared_ptr<ILevelInfo> levelInfo_;
    std::unique_ptr<IGameboardFacade> gameboard_;
    std::shared_ptr<LevelPlayState> playState_;
    std::shared_ptr<LevelMetrics> metrics_;

private:
    std::unique_ptr<IGameboardFacade> CreateGameBoard() const;

    const LevelAttemptCoreServices services_;
};
