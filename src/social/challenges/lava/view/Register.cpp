/*
 * Wires the views of the lava challenge into the game in two separate ways: as classes in the
 * dependency container, and as components under a name. In the container, bundles of services feed
 * larger bundles and finally the controllers of the views, while the feature button, the
 * consequence and the cheats are registered beside them. The timer and the gallery appear in both
 * halves, because they are components that also get services through a ComponentInjector.
 */
#include "FloorIsLavaClock.h"
#include "FloorIsLavaCommands.h"
#include "FloorIsLavaConsequence.h"
#include "FloorIsLavaFace.h"
#include "FloorIsLavaFeatureButton.h"
#include "FloorIsLavaMainView.h"
#include "FloorIsLavaViewControllers.h"
#include "FloorIsLavaViews.h"
#include "JamGallery.h"
#include "boot/di/Container.h"
#include "boot/lifecycle/ComponentInjector.h"
#include "engine/node/component_classes.h"
#include "social/challenges/elimination/IBattleRoyale.h"
#include "social/challenges/lava/FloorIsLavaDropRates.h"
#include "social/challenges/lava/FloorIsLavaFlows.h"
#include "social/challenges/lava/FloorIsLavaReadiness.h"

// Adapts the generic FeatureAssets to the interface that the rest of the challenge asks for, so
// that other classes depend on neither the template nor the archive.
class FloorIsLavaAssets : public IFloorIsLavaAssets {
public:
    // Only the identifier of the archive is used here. The parameters come in the order in which
    // the registration below lists them.
    FloorIsLavaAssets(const FeatureAssetsServices& services, const FloorIsLavaArchive& archive)
        : assets_(services, archive.identifier) {}
    bool AreAssetsAvailable() const override { return assets_.AreAssetsAvailable(); }
    FloorIsLavaAssetModel& GetAssetModel() override { return assets_.GetAssetModel(); }

private:
    FeatureAssets<FloorIsLavaAssetModel> assets_;
};

static void RegisterFloorIsLavaScreens(Container& c) {
    // The types after the class are the parameters of its constructor, in the same order. If you
    // change a constructor, change its list here too.
    c.AddClass<FloorIsLavaAssets, FeatureAssetsServices, FloorIsLavaArchive>("FloorIsLavaAssets")
        .As<IFloorIsLavaAssets>();
    c.AddClass<FloorIsLavaFieldServices, IBattleRoyaleProgression,
               IBattleRoyaleFeatureDataRetriever, IFloorIsLavaAvatarGenerator,
               IFloorIsLavaDropRateCalculator>("FloorIsLavaFieldServices");
    // The middle of a chain: FloorIsLavaFieldServices goes into this bundle, and this bundle is
    // all that FloorIsLavaViewControllers takes.
    c.AddClass<FloorIsLavaViewServices, IFloorIsLavaAssets, FloorIsLavaFieldServices,
               IFloorIsLavaViewAnimationState, IBattleRoyaleActivator, IBattleRoyaleTime,
               IBattleRoyaleSprintAggregate, IBattleRoyaleRewards, FloorIsLavaPrize, IViewStack>(
        "FloorIsLavaViewServices");
    c.AddClass<FloorIsLavaViewControllers, FloorIsLavaViewServices>("FloorIsLavaViewControllers")
        .As<IFloorIsLavaViews>();
    c.AddClass<FloorIsLavaClock, IBattleRoyaleActivator, IBattleRoyaleTime, IBattleRoyaleEvents>(
        "FloorIsLavaClock");
    // The clock is listed twice: inside the injector as what the timer receives, and after it as
    // what the injector itself needs from the container.
    c.AddClass<ComponentInjector<FloorIsLavaTimer, FloorIsLavaClock>, FloorIsLavaClock>(
        "FloorIsLavaTimerLifecycleHandler");
    // The injector's types match the parameters of JamGallery::Inject, so the avatar generator is
    // const there. The container's own list names it without const.
    c.AddClass<ComponentInjector<JamGallery, IFloorIsLavaAssets, const IFloorIsLavaAvatarGenerator>,
               IFloorIsLavaAssets, IFloorIsLavaAvatarGenerator>("JamGalleryHandler");
}

void RegisterFloorIsLavaViews(Container& c) {
    RegisterFloorIsLavaScreens(c);
    // The name given here differs from the class name, so search for both. The cheats below take
    // this controller by its class.
    c.AddClass<FloorIsLavaFeatureButtonController, IFloorIsLavaAssets, IFloorIsLavaReadyQuery,
               IBattleRoyaleProgression, IBattleRoyaleRewards, IBattleRoyaleEvents, IFlowStack,
               FloorIsLavaFlows, IFeatureSideButtonsRegistry>("FloorIsLavaClientSystem");
    c.AddClass<FloorIsLavaSideButtonRefresher, IFeatureSideButtonsRefresher, IBattleRoyaleEvents,
               IFloorIsLavaReadyQuery>("FloorIsLavaSideButtonRefresher");
    c.AddClass<FloorIsLavaConsequence, IFloorIsLavaAssets, IFloorIsLavaReadyQuery,
               IBattleRoyaleProgression, IConsequenceRegistry>("FloorIsLavaConsequence");
    c.AddClass<FloorIsLavaCheats, IFlowStack, FloorIsLavaFlows, IBattleRoyaleActivator,
               IBattleRoyaleSprintAggregate, FloorIsLavaFeatureButtonController, IFloorIsLavaAssets,
               IFloorIsLavaViewAnimationState, IFloorIsLavaDropRateCalculator,
               IBattleRoyaleFeatureDataRetriever, IBattleRoyaleProgression, IBattleRoyaleRewards,
               IBattleRoyaleTime>("FloorIsLavaCheats");
    // The handler takes the concrete cheats class, which is registered without an interface.
    c.AddClass<FloorIsLavaCommandHandler, Commands, FloorIsLavaCheats>("FloorIsLavaCommands");
}

// Needs no container. A component that takes services, such as FloorIsLavaTimer or JamGallery,
// must be listed here and also have its injector above.
void RegisterFloorIsLavaViewClasses() {
    RegisterComponent<FloorIsLavaAvatarContainer>("FloorIsLavaAvatarContainer");
    RegisterComponent<FloorIsLavaConsequenceWidget>("FloorIsLavaConsequenceWidget");
    RegisterComponent<FloorIsLavaCounter>("FloorIsLavaCounter");
    RegisterComponent<FloorIsLavaFace>("FloorIsLavaFace");
    RegisterComponent<FloorIsLavaFeatureButton>("FloorIsLavaFeatureButton");
    RegisterComponent<FloorIsLavaInfoView>("FloorIsLavaInfoView");
    RegisterComponent<FloorIsLavaIntroView>("FloorIsLavaIntroView");
    RegisterComponent<FloorIsLavaLobbyView>("FloorIsLavaLobbyView");
    RegisterComponent<FloorIsLavaMainView>("FloorIsLavaMainView");
    RegisterComponent<FloorIsLavaRewardView>("FloorIsLavaRewardView");
    RegisterComponent<FloorIsLavaTile>("FloorIsLavaTile");
    RegisterComponent<FloorIsLavaTimer>("FloorIsLavaTimer");
    RegisterComponent<JamGallery>("JamGallery");
}
