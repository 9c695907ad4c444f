// Plays a level of a minigame, between main levels or in a scene, and rewards a win.
#pragma once
#include "story/transitions/ITransitionController.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>

struct IFlow;
struct IMinigame;

struct PlayMainProgressionMinigameData {
    IMinigame* Minigame = nullptr;
    std::optional<int> OptionalLevelIndex = {};  // empty: the next one
    bool ShowPreGameView = true;
    TransitionViewType TransitionEffect = TransitionViewType::BlackFade;
    // Called at the end, just before the screen is uncovered.
    std::function<void()> EndTransitionStarted = [] {};
    bool ShowPauseButton = true;

    bool TakesScreen = true;   // false in scenes, which own the screen already
    std::string SceneId = {};  // if set, this only pays once; see HasPaidInScene
    std::function<void()> OnCantBePlayed = [] {};  // files are missing or damaged
};

struct IPlayMainProgressionMinigameFlowFactory {
    virtual ~IPlayMainProgressionMinigameFlowFactory() = default;
    virtual std::shared_ptr<IFlow> Create(PlayMainProgressionMinigameData data) = 0;
};
