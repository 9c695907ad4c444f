#include "MagicTournamentClientSystem.h"
#include "boot/di/Container.h"
#include "boot/lifecycle/ComponentInjector.h"
#include "engine/node/component_classes.h"

static void RegisterMagicTournamentScreens(Container& c) {
    using namespace tournaments;
    c.AddClass<MagicTournamentViewAssets, FeatureAssetsServices, MagicTournamentAssets>(
        "MagicTournamentViewAssets");
    c.AddClass<MagicTournamentScreenServices, MagicTournamentViewAssets, IViewPresentation,
               MagicTournamentSystem, MagicTournamentRewards, MagicTournamentRepeatChecker,
               MagicTournamentRepeater, ISpendItemAnimationFlowFactory,
               ISharedViewControllersFactory, IProfileViews>("MagicTournamentScreenServices");
    c.AddClass<MagicTournamentScreens, MagicTournamentScreenServices>("MagicTournamentScreens");
    c.AddClass<MagicTournamentRewardsFlowLauncher, IFlowStack, MagicTournamentRewards,
               IRewardFlowFactory>("MagicTournamentRewardsFlowLauncher");
    c.AddClass<MagicTournamentFlowServices, MagicTournamentScreens, MagicTournamentSystem,
               MagicTournamentRepeatChecker, MagicTournamentRewardsFlowLauncher, IFlowStack,
               IAccount, IFeatureSideButtonsRefresher, IInternetConnectionStatus>(
        "MagicTournamentFlowServices");
}

static void RegisterMagicTournamentInLevels(Container& c) {
    using namespace tournaments;
    c.AddClass<MagicTournamentCollectionEffects, ILevelSessionEvents, MagicTournamentLevels,
               MagicTournamentViewAssets, IViewStack>("MagicTournamentCollectionEffects");
    c.AddClass<MagicTournamentConsequence, MagicTournamentSystem, MagicTournamentLevels,
               MagicTournamentViewAssets, IConsequenceRegistry>("MagicTournamentConsequence");
    c.AddClass<MagicTournamentTokenVisuals, IGameItemVisualsFactoryRegistry>(
        "MagicTournamentTokenVisuals");
    c.AddClass<ComponentInjector<MagicTournamentJar, MagicTournamentSystem>, MagicTournamentSystem>(
        "MagicTournamentJarHandler");
}

void RegisterMagicTournamentViews(Container& c) {
    using namespace tournaments;
    RegisterMagicTournamentScreens(c);
    RegisterMagicTournamentInLevels(c);
    c.AddClass<MagicTournamentClientServices, MagicTournamentFlowServices,
               MagicTournamentScreenServices, IFeatureSideButtonAnimatorRegistry,
               IFeatureSideButtonsRegistry, IFeatureActivatorRegistry, IPlacementRunnableRegistry,
               IFeatureTimerRegistry, IViewStack, IMainViewController, IMainFlowPlacementsInvoker>(
        "MagicTournamentClientServices");
    c.AddClass<MagicTournamentClientSystem, MagicTournamentClientServices>(
        "MagicTournamentClientSystem");
    c.AddClass<MagicTournamentCommandServices, Commands, MagicTournamentClientSystem,
               MagicTournamentClientServices, MagicTournamentLevels, IInventoryService>(
        "MagicTournamentCommandServices");
    c.AddClass<MagicTournamentCommands, MagicTournamentCommandServices>("MagicTournamentCommands");
}

void RegisterMagicTournamentViewClasses() {
    using namespace tournaments;
    RegisterComponent<MagicTournamentConsequenceToken>("MagicTournamentConsequenceToken");
    RegisterComponent<MagicTournamentEndView>("MagicTournamentEndView");
    RegisterComponent<MagicTournamentFeatureButton>("MagicTournamentFeatureButton");
    RegisterComponent<MagicTournamentInfoView>("MagicTournamentInfoView");
    RegisterComponent<MagicTournamentIntroView>("MagicTournamentIntroView");
    RegisterComponent<MagicTournamentJar>("MagicTournamentJar");
    RegisterComponent<MagicTournamentLeaderboardEntry>("MagicTournamentLeaderboardEntry");
    RegisterComponent<MagicTournamentMainView>("MagicTournamentMainView");
}
