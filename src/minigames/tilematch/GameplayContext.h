// The rules of one try at a level: everything that takes part, in the order in which it's created.
// Destroying this also ends all running tasks.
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
    // A copy without views and sounds, for looking ahead. Nothing may be moving in the original.
    GameplayContext(const GameplayContext& other);
    ~GameplayContext() { tasks.Terminate(); }

    void OnUpdate() { tasks.Step(); }  // once in each frame
    bool IsStill() const { return tasks.IsDone(); }
    void Settle();  // plays on until nothing moves, within this call

    void Tap(Vector2 place);  // presses and releases
    // Call this before the views are destroyed. Also ends all tasks.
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
