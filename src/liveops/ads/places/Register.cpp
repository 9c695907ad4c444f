/*
 * Connects the classes of all ad places to the container and their components to the engine. Three
 * systems follow one pattern: an owner is added under a name, then its public members are provided
 * one by one, so that they share that single object. The types listed after a class are the
 * services for its constructor, in the same order, so both have to change together.
 */
#include "AdPresenter.h"
#include "AdsCommands.h"
#include "AftermathAds.h"
#include "OutOfLivesAds.h"
#include "RewardFlowAds.h"
#include "RewardFlowAdsWidget.h"
#include "RewardFlowTutorialAnimationHelper.h"
#include "boot/lifecycle/ComponentInjector.h"
#include "engine/node/component_classes.h"
#include "level/end/ILevelCompletedSequencesRegistry.h"

// None of these classes is provided as an interface. RewardFlowAds and the tutorial condition do
// their work through the events and the registry that their constructors receive.
static void RegisterRewardFlowAds(Container& c) {
    c.AddClass<RewardFlowAds, IRewardedAdsViewControllerFactory, IRewardFlowEvents,
               IGameItemsDistributor>("RewardFlowRewardedVideosSystemComposer");
    c.AddClass<RewardFlowAdsTutorialCondition, IRewardFlowEvents, IRewardedAdWidgetDisplayedEvents,
               TutorialConditionRegistry>("RewardFlowAdsTutorialCondition");
    // The two services are those that RewardFlowAdsWidget::Inject takes, in the same order.
    c.AddClass<ComponentInjector<IInjectRewardFlowAds, IVisualRewardFactory, IRewardedAdsEvents>,
               IVisualRewardFactory, IRewardedAdsEvents>("RewardFlowAdsWidgetHandler");
    c.AddClass<ComponentInjector<IInjectAnimationPlayers, ISceneObjectAnimationPlayerFactory>,
               ISceneObjectAnimationPlayerFactory>("RewardFlowTutorialAnimationHelperHandler");
}

void RegisterAdPlaces(Container& c) {
    constexpr auto client = "ClientAdsSystem", lives = "OutOfLivesAdsSystemComposer",
                   aftermath = "AftermathAdsSystemComposer";
    c.Add<ClientAdsSystem, ILevelSessionEvents, IRewardedVideoPresenter, ILevelAttemptsTracker>(
        client);
    // The name has to be the one used in Add above, because it tells the container which object
    // owns the member.
    c.Provides(client, &ClientAdsSystem::adsPresenter).As<IAdsPresenter>();
    c.Provides(client, &ClientAdsSystem::rewardedAdsOverrider).As<IRewardedAdsOverrider>();
    c.Provides(client, &ClientAdsSystem::rewardedAdsSessionReader).As<IRewardedAdsSessionReader>();
    c.Provides(client, &ClientAdsSystem::levelAttemptsCounter).As<ILevelAttemptsCounterForAds>();
    c.AddClass<MockedPayingUserProvider>("MockedPayingUserProvider").As<IPayingUserProvider>();
    c.AddClass<AdAvailabilityProvider>("AdAvailabilityProvider").As<IAdAvailabilityProvider>();

    // The IAdsPresenter in this list is the adsPresenter member provided above, so all places show
    // their videos through the same object.
    c.Add<OutOfLivesAdsSystemComposer, IAdsPresenter, IRewardedVideoAnalytics,
          TutorialConditionRegistry, ILivesManager, IApplicationLifeCycleEvents>(lives);
    c.Provides(lives, &OutOfLivesAdsSystemComposer::freeLivesFlow).As<IFreeLivesFlow>();
    // These rules also contain the cost of a refill, so they matter beyond videos.
    c.Provides(lives, &OutOfLivesAdsSystemComposer::livesRules).As<ILivesRules>();

    c.Add<AftermathAdsSystemComposer, IInventoryService, IVisualReminders, ILevelSessionEvents,
          IAdsPresenter, TutorialConditionRegistry>(aftermath);
    // Has no As, so it's provided under its own type, which is what the constructor of
    // AftermathAdsSequenceChunk asks for.
    c.Provides(aftermath, &AftermathAdsSystemComposer::rewardClaimer);
    // Added for won levels in general. ShouldSequenceRun then limits the offer to normal ones.
    AddWonLevelSequence<AftermathAdsSequenceChunk, IRewardedAdsViewControllerFactory,
                        LevelCompletedViewRewardClaimer>(c);

    RegisterRewardFlowAds(c);
    c.AddClass<AdsCommands, Commands, IRewardedVideoPresenter, IAdConfigurationProvider>(
        "AdsCommands");
}

// The names are plain text and don't follow when a class is renamed.
void RegisterAdPlacesClasses() {
    RegisterComponent<FakeAdView>("FakeAdView");
    RegisterComponent<OutOfLivesAdsWidget>("OutOfLivesAdsWidget");
    RegisterComponent<RewardFlowAdsWidget>("RewardFlowAdsWidget");
    RegisterComponent<RewardFlowTutorialAnimationHelper>("RewardFlowTutorialAnimationHelper");
}
