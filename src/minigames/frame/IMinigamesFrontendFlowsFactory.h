// The ways through the minigames: choose one, choose a level, play it. Flows begin and end behind a
// curtain.
#pragma once
#include "IMinigame.h"

#include <memory>

struct IFlow;

struct GameSelectResult {
    IMinigame* SelectedMinigame = nullptr;
};
struct LevelSelectResult {
    int LevelSelected = -1;  // the way back
    bool Exit = false;       // out of all minigames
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
