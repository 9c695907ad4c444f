// Makes boards: for levels, for commands, and again from recordings.
#pragma once
#include "GameboardFacade.h"
#include "IGameboardAccess.h"
#include "board/game/BoardAssets.h"
#include "board/systems/BoardParts.h"

class LevelRecordings;

// Everything that makes two boards differ.
struct BoardOrder {
    std::shared_ptr<const LevelData> level;
    std::string levelName = "";
    std::optional<int> seed = {};  // in place of the level's
    int movesAdjustment = 0;
    BoardParams params = {};
    std::shared_ptr<IDynamicDifficultyAdjustmentFacade> difficulty = {};  // none: as it was made
};

// Problems with a level are thrown as one sentence, before anything is built.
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

    std::unique_ptr<GameboardFacade> Start(const BoardOrder& order);

    // As it stood when the recording began.
    std::unique_ptr<GameboardFacade> StartRecorded(const LevelRecording& recording);

    const BoardAssets& Assets();  // read when they are first needed

    Event<GameboardFacade&> Started;  // before the first tick

private:
    IGameBoardClientSettings& clientSettings_;
    LevelRecordings& recordings_;
    IVisualGameboardFacadeFactory& visualsFactory_;
    std::optional<BoardAssets> assets_;
};
