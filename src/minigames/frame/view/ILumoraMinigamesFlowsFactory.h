// Creates the same flows as IMinigamesFrontendFlowsFactory, but hides the location and the views
// behind them while they run.
#pragma once
#include "minigames/frame/IMinigamesFrontendFlowsFactory.h"

struct ILumoraMinigamesFlowsFactory {
    virtual ~ILumoraMinigamesFlowsFactory() = default;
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
