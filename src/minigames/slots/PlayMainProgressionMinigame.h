// Plays a level of a minigame in place of a main one, or within a scene, and pays for it.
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
    std::optional<int> OptionalLevelIndex = {};  // none: the next one
    bool ShowPreGameView = true;
    TransitionViewType TransitionEffect = TransitionViewType::BlackFade;
    std::function<void()> EndTransitionStarted = [] {};  // played; the curtain is about to go
    bool ShowPauseButton = true;

    bool TakesScreen = true;                     // from the main screen; a scene keeps it
    std::string SceneId = {};                    // with one it pays once; see HasPaidInScene
    std::function<void()> CantBePlayed = [] {};  // art is missing or damaged
};

struct IPlayMainProgressionMinigameFlowFactory {
    virtual ~IPlayMainProgressionMinigameFlowFactory() = default;
    virtual std::shared_ptr<IFlow> Create(PlayMainProgressionMinigameData data) = 0;
};
