// Creates the flows for choosing a minigame, choosing a level, and playing it. They start and end
// with the screen covered.
#pragma once
#include "IMinigame.h"

#include <memory>

struct IFlow;

struct GameSelectResult {
    IMinigame* SelectedMinigame = nullptr;
};
struct LevelSelectResult {
    int LevelSelected = -1;  // -1: the player chose none
    bool Exit = false;       // the player leaves all minigames
};
struct LevelSelectAndPlayResult {
    bool Exit = false;
};

struct IMinigamesFrontendFlowsFactory {
    virtual ~IMinigamesFrontendFlowsFactory() = default;
    virtual std::shared_ptr<IFlow> CreateMainFlow() = 0;
    virtual std::shared_ptr<IFlow> CreateLevelSelectAndPlayFlow(
        IMinigame& minigame, EnumeratorResult<LevelSelectAndPlayResult> result) = 0;
    virtual std::shared_ptr<IFlow> CreateGameSelectFlow(
        EnumeratorResult<GameSelectResult> result) = 0;
    virtual std::shared_ptr<IFlow> CreatePlayLevelFlow(IMinigame& minigame,
                                                       PlayLevelData playLevelData) = 0;
    virtual std::shared_ptr<IFlow> CreateLevelSelectFlow(
        IMinigame& minigame, EnumeratorResult<LevelSelectResult> result) = 0;
};
