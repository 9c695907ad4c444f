// Creates boards for levels, commands and replays.
#pragma once
#include "GameboardFacade.h"
#include "IGameboardAccess.h"
#include "board/game/BoardAssets.h"
#include "board/systems/BoardParts.h"

class LevelRecordings;

// Everything that a new board depends on.
struct BoardRequest {
    std::shared_ptr<const LevelData> level;
    std::string levelName = "";
    std::optional<int> seed = {};  // replaces the level's seed
    int movesAdjustment = 0;
    BoardParams params = {};
    std::shared_ptr<IDynamicDifficultyAdjustmentFacade> difficulty = {};  // null: as authored
};

// If a level can't be played, this throws before building anything. The message says why.
class GameboardAccess final : public IGameboardAccess {
public:
    GameboardAccess(IGameBoardClientSettings& clientSettings, LevelRecordings& recordings,
                    IVisualGameboardFacadeFactory& visualsFactory)
        : clientSettings_(clientSettings),
          recordings_(recordings),
          visualsFactory_(visualsFactory) {}

    std::unique_ptr<IGameboardFacade> CreateGameBoard(
        const ILevelAsset* levelAsset, IDynamicDifficultyAdjustmentFacade* ddaFacade,
        const MovesAdjustmentResult& movesAdjustmentResult) override;

    std::unique_ptr<GameboardFacade> Start(const BoardRequest& order);

    // Starts a board as it was when the recording began.
    std::unique_ptr<GameboardFacade> StartRecorded(const LevelRecording& recording);

    const BoardAssets& Assets();  // loaded on first use

    Event<GameboardFacade&> Started;  // raised before the first tick

private:
    IGameBoardClientSettings& clientSettings_;
    LevelRecordings& recordings_;
    IVisualGameboardFacadeFactory& visualsFactory_;
    std::optional<BoardAssets> assets_;
};
