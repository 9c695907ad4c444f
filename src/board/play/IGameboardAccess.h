// Makes the boards on which levels are played.
#pragma once
#include <memory>

struct IDynamicDifficultyAdjustmentFacade;
struct IGameboardFacade;
struct ILevelAsset;
struct MovesAdjustmentResult;

struct IGameBoardClientSettings {
    virtual ~IGameBoardClientSettings() = default;
    virtual bool HintsEnabled() const = 0;
    virtual void SetHintsEnabled(bool enabled) = 0;
};

struct IGameboardAccess {
    virtual ~IGameboardAccess() = default;

    // Loaded and started. The difficulty stays as authored without a facade for it.
    virtual std::unique_ptr<IGameboardFacade> CreateGameBoard(
        const ILevelAsset* levelAsset, IDynamicDifficultyAdjustmentFacade* ddaFacade,
        const MovesAdjustmentResult& movesAdjustmentResult) = 0;
};
