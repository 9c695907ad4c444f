#include "LumoraEocTournamentClientSystem.h"
#include "boot/di/Container.h"
#include "boot/lifecycle/ComponentInjector.h"
#include "engine/node/component_classes.h"
#include "level/end/ILevelCompletedSequencesRegistry.h"

static void RegisterEocTournamentInLevels(Container& c) {
    using namespace tournaments;
    c.AddClass<LumoraEocLevelServices, LumoraEocTournamentState, ILumoraEocVisualTournamentState,
               LumoraEocTournamentViewAssets, LumoraEocTournamentScreens>("LumoraEocLevelServices");
    c.AddClass<ComponentInjector<LumoraEocDecisionMaker, LumoraEocLevelServices>,
               LumoraEocLevelServices>("LumoraEocTournamentLifecycleHandler");
    c.AddClass<LumoraEocAttemptsTournamentConsequence, LumoraEocLevelServices,
               IConsequenceRegistry>("LumoraEocAttemptsTournamentConsequence");
    c.AddClass<LumoraEocPlayButtonContextAsset, LumoraEocLevelServices, IMainProgressionModel,
               IPlayButtonContextAssetsRegister>("LumoraEocPlayButtonContextAsset");
    c.AddClass<LumoraEocPointVisuals, IGameItemVisualsFactoryRegistry>("LumoraEocPointVisuals");
    AddWonLevelSequence<AttemptsTournamentSequenceChunk, LumoraEocLevelServices, IVisualReminders>(
        c);
}

void RegisterEndOfContentTournamentViews(Container& c) {
    using namespace tournaments;
    c.AddClass<LumoraEocTournamentViewAssets, FeatureAssetsServices,
               LumoraEocTournamentAssetLoader>("LumoraEocTournamentViewAssets");
    c.AddClass<LumoraEocTournamentScreenServices, LumoraEocTournamentSystem,
               LumoraEocTournamentViewAssets, IViewPresentation, IFlowStack, IRewardFlowFactory,
               IRewardIconFactoryRegistry, IRewardIconAmountTextProviderRegistry,
               ISharedViewControllersFactory>("LumoraEocTournamentScreenServices");
    c.AddClass<LumoraEocTournamentScreens, LumoraEocTournamentScreenServices>(
        "LumoraEocTournamentScreens");
    c.AddClass<LumoraEocAccount, IAccount, IProfileViews, ISharedViewControllersFactory>(
        "LumoraEocAccount");
    c.AddClass<LumoraEocTournamentFlowServices, LumoraEocTournamentScreens,
               LumoraEocTournamentSystem, LumoraEocTournamentState, LumoraEocTournamentViewAssets,
               LumoraEocAccount, IInternetConnectionStatus, IViewStack, IMainViewController>(
        "LumoraEocTournamentFlowServices");
    c.AddClass<LumoraEocTournamentClientServices, LumoraEocTournamentFlowServices, IFlowStack,
               IMainProgressionModel, IFeatureSideButtonsRegistry, IPlacementRunnableRegistry,
               IFeatureTimerRegistry>("LumoraEocTournamentClientServices");
    c.AddClass<LumoraEocTournamentClientSystem, LumoraEocTournamentClientServices>(
        "LumoraEocTournamentClientSystem");
    c.AddClass<LumoraEocTournamentCommandServices, Commands, LumoraEocTournamentClientSystem,
               LumoraEocTournamentFlowServices, IFeatureManager, IAccount>(
        "LumoraEocTournamentCommandServices");
    c.AddClass<LumoraEocTournamentCommandHandler, LumoraEocTournamentCommandServices>(
        "LumoraEocTournamentCommandHandler");
    RegisterEocTournamentInLevels(c);
}

void RegisterEndOfContentTournamentClasses() {
    using namespace tournaments;
    RegisterComponent<LumoraEocLeaderboardEntry>("LumoraEocLeaderboardEntry");
    RegisterComponent<LumoraEocLeaderboardView>("LumoraEocLeaderboardView");
    RegisterComponent<LumoraEocLeaderboardWidget>("LumoraEocLeaderboardWidget");
    RegisterComponent<LumoraEocLevelAttemptsWidget>("LumoraEocLevelAttemptsWidget");
    RegisterComponent<LumoraEocLevelAttemptsWidgetDecisionMaker>(
        "LumoraEocLevelAttemptsWidgetDecisionMaker");
    RegisterComponent<LumoraEocPlayButton>("LumoraEocPlayButton");
    RegisterComponent<LumoraEocRewardWidget>("LumoraEocRewardWidget");
    RegisterComponent<LumoraEocRewardWidgetDecisionMaker>("LumoraEocRewardWidgetDecisionMaker");
    RegisterComponent<LumoraEocTournamentEndView>("LumoraEocTournamentEndView");
    RegisterComponent<LumoraEocTournamentErrorView>("LumoraEocTournamentErrorView");
    RegisterComponent<LumoraEocTournamentFeatureButton>("LumoraEocTournamentFeatureButton");
    RegisterComponent<LumoraEocTournamentGoals>("LumoraEocTournamentGoals");
    RegisterComponent<LumoraEocTournamentInfoView>("LumoraEocTournamentInfoView");
    RegisterComponent<LumoraEocTournamentIntroView>("LumoraEocTournamentIntroView");
    RegisterComponent<LumoraEocTournamentLeaderboardGroupSeparator>(
        "LumoraEocTournamentLeaderboardGroupSeparator");
    RegisterComponent<LumoraEocTournamentRewardBox>("LumoraEocTournamentRewardBox");
    RegisterComponent<LumoraEocTournamentRewardIcon>("LumoraEocTournamentRewardIcon");
    RegisterComponent<LumoraEocTournamentStretchGoals>("LumoraEocTournamentStretchGoals");
}
