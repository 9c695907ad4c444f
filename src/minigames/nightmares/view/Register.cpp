#include "MarletsVineNightmare.h"
#include "NightmareCollectGoalWidget.h"
#include "NightmareReactions.h"
#include "NightmaresPregameView.h"
#include "SnofflesDynamiteNightmare.h"
#include "SnofflesPiranhaNightmare.h"
#include "SnofflesSkydiveNightmare.h"
#include "VideoMatchLevelsGameViewContentFactory.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"

void RegisterNightmareViews(Container& c) {
    using Services = VideoMatchLevelBackgroundServices;
    c.AddClass<Services, ILevelCutscenesController, ILevelSessionEvents, IVideoMatchLevelsAssets,
               IViewVideoPlayerFactory, IVideoLocalStorageTool, IDeviceTier>(
         "VideoMatchLevelBackgroundServices")
        .As<Services>();
    c.AddClass<VideoMatchLevelsGameViewContentFactory, Services, IVideoMatchLevelsAssets,
               IVideoMatchLevelsEvents, IGameViewContentFactoryRegistry>(
        "VideoMatchLevelsGameViewContentFactory");
}

void RegisterNightmareViewClasses() {
    RegisterComponent<MarletsVineNightmareBackgroundContent>(
        "MarletsVineNightmareBackgroundContent");
    RegisterComponent<MarletsVineNightmareGameViewContent>("MarletsVineNightmareGameViewContent");
    RegisterComponent<NightmareCollectGoalWidget>("NightmareCollectGoalWidget");
    RegisterComponent<NightmaresPregameView>("NightmaresPregameView");
    RegisterComponent<SnofflesDynamiteNightmareBackgroundContent>(
        "SnofflesDynamiteNightmareBackgroundContent");
    RegisterComponent<SnofflesDynamiteNightmareGameViewContent>(
        "SnofflesDynamiteNightmareGameViewContent");
    RegisterComponent<SnofflesPiranhaNightmareBackgroundContent>(
        "SnofflesPiranhaNightmareBackgroundContent");
    RegisterComponent<SnofflesPiranhasNightmareGameViewContent>(
        "SnofflesPiranhasNightmareGameViewContent");
    RegisterComponent<SnofflesSkydiveNightmareBackground>("SnofflesSkydiveNightmareBackground");
    RegisterComponent<SnofflesSkydiveNightmareBackgroundContent>(
        "SnofflesSkydiveNightmareBackgroundContent");
    RegisterComponent<SnofflesSkydiveNightmareCloudAnimation>(
        "SnofflesSkydiveNightmareCloudAnimation");
    RegisterComponent<SnofflesSkydivingNightmareGameViewContent>(
        "SnofflesSkydivingNightmareGameViewContent");
    RegisterComponent<VisualNightmareAnimationReactions>("VisualNightmareAnimationReactions");
    RegisterComponent<VisualNightmareProgress>("VisualNightmareProgress");
}
