// One try at a level, by the rules: all that takes part in it, made in this order. Its end ends all
// that still waits.
#pragma once
#include "GameController.h"
#include "IAudioService.h"
#include "TileMatchGameConfig.h"

namespace tiles {
struct TileMatchLevel;

class GameplayContext {
public:
    GameplayContext(const TileMatchLevel& level, const TileMatchGameConfig& gameConfig,
                    IAudioService& sounds);
    // The same game, unseen and unheard, for whoever looks ahead. Only while all lies still.
    GameplayContext(const GameplayContext& other);
    ~GameplayContext() { tasks.Terminate(); }

    void OnUpdate() { tasks.Step(); }  // once in each frame
    bool IsStill() const { return tasks.IsDone(); }
    void Settle();  // at once

    void Touch(Vector2 place);  // and lets go
    // From now on nobody looks at it.
    void Leave();

    const TileMatchGameConfig& config;
    IAudioService& audioService;
    TaskRunner tasks;
    TileMatchViewAnimationHelper viewAnimation{tasks};
    SignalContainer signalContainer;
    GameManager gameManager;
    LevelResult levelResult{signalContainer, gameManager};

private:
    GameplayContext(const TileMatchGameConfig& gameConfig, IAudioService& sounds)
        : config(gameConfig), audioService(sounds) {}

    const TileServices tileServices_{config, tasks, viewAnimation, gameManager.TopLayerTiles};
    const TileCollectorServices collectorServices_{config,       tasks,       levelResult,
                                                   audioService, gameManager, signalContainer};

public:
    TileCollector tileCollector{collectorServices_};
    TileHelper tileHelper{gameManager, tileCollector, audioService, signalContainer};
    ProcessAbilitySystem processAbilitySystem{tasks, gameManager, tileHelper, signalContainer,
                                              levelResult};

private:
    const GameControllerServices controllerServices_{
        config,        tasks,      gameManager,          signalContainer, levelResult,
        tileCollector, tileHelper, processAbilitySystem, tileServices_};

public:
    GameController gameController{controllerServices_};
};
}  // namespace tiles
