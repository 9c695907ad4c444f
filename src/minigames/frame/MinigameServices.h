// All that a minigame needs of the frame.
#pragma once

class MinigameLevelFlow;
struct IEffectController;
struct IMinigameAnalytics;
struct IMinigameAssetsLoader;
struct IMinigamesCamera;
struct IMinigamesClientUIProvider;
struct IMinigamesRegistry;
struct IViewStack;

// The level that is being played, or none.
struct MinigameInPlay {
    MinigameLevelFlow* flow = nullptr;
};

struct MinigameServices {
    IMinigamesRegistry& registry;
    IViewStack& viewStack;
    IMinigamesCamera& camera;
    IMinigameAnalytics& analytics;
    IEffectController& effectController;
    IMinigamesClientUIProvider& clientUIProvider;
    IMinigameAssetsLoader& assetsLoader;
    MinigameInPlay& inPlay;
};
