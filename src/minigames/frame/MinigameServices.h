// The shared services that minigames use.
#pragma once

class MinigameLevelFlow;
struct IEffectController;
struct IMinigameAnalytics;
struct IMinigameAssetsLoader;
struct IMinigamesCamera;
struct IMinigamesClientUIProvider;
struct IMinigamesRegistry;
struct IViewStack;

// The flow of the current level, or null.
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
