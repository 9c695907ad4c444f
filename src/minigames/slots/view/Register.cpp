#include "MainProgressionMinigamePlayButtonAnimator.h"
#include "MinigameMainProgressionPregameView.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"
#include "minigames/slots/MinigameFlowStarter.h"

void RegisterMinigameSlotsViews(Container& c) {
    c.AddClass<MinigamesMainProgressionAssetModel>("MinigamesMainProgressionAssetModel")
        .As<IMinigamesMainProgressionAssetModel>();
    c.AddClass<MainProgressionMinigamePlayButtonController, IMainProgressionModel,
               IMinigameMainProgressionModel, ILastCompletedIndexModel, MinigameFlowStarter,
               IMinigamePreloader, IMainFlowPlacementsInvoker>(
        "MainProgressionMinigamePlayButtonController");
    c.AddClass<MainProgressionMinigamePlayButtonAnimatorController, IMainProgressionModel>(
        "MainProgressionMinigamePlayButtonAnimatorController");
}

void RegisterMinigameSlotsViewsClasses() {
    RegisterComponent<MainProgressionMinigamePlayButton>("MainProgressionMinigamePlayButton");
    RegisterComponent<MainProgressionMinigamePlayButtonAnimator>(
        "MainProgressionMinigamePlayButtonAnimator");
    RegisterComponent<MinigameMainProgressionPregameView>("MinigameMainProgressionPregameView");
}
