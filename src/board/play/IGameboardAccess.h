// Creates the boards on which levels are played.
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

    // Returns a board that is loaded and started. If ddaFacade is null, it is as hard as authored.
    virtual std::unique_ptr<IGameboardFacade> CreateGameBoard(
        const ILevelAsset* levelAsset, IDynamicDifficultyAdjustmentFacade* ddaFacade,
        const MovesAdjustmentResult& movesAdjustmentResult) = 0;
};
