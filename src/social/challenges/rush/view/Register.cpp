/*
 * Tells the container how to build the services of the level rush, and registers the component
 * classes of its views by name. The services form a chain: small bundles of interfaces go into
 * larger ones, and LevelRushClientSystem takes only the last bundle. Views reach their assets
 * through LevelRushFeatureAssets, which LevelRushAssets implements here. Components that need
 * services get them from a ComponentInjector, so such a class is entered both there and in the
 * list of component classes.
 */
#include "LevelRushCharacter.h"
#include "LevelRushClientSystem.h"
#include "LevelRushLives.h"
#include "LevelRushProgressView.h"
#include "LevelRushQuay.h"
#include "LevelRushTimer.h"
#include "MailRunGallery.h"
#include "boot/di/Container.h"
#include "boot/lifecycle/ComponentInjector.h"
#include "engine/node/component_classes.h"
#include "liveops/features/IFeatureEvents.h"
#include "social/challenges/rush/LevelRushClientAssets.h"
#include "social/challenges/rush/LevelRushProgression.h"
#include "social/challenges/rush/LevelRushRewardFlows.h"

// Uses the same archive as the rules.
class LevelRushAssets : public LevelRushFeatureAssets {
public:
    // Only the identifier of the archive is taken from the client assets. The rest is left to
    // FeatureAssets.
    LevelRushAssets(const FeatureAssetsServices& services, const LevelRushClientAssets& assets)
        : assets_(services, assets.archive.identifier) {}
    // Callers ask this before GetAssetModel, as MailRunGallery::Inject does, because the archive
    // may not be there yet.
    bool AreAssetsAvailable() const override { return assets_.AreAssetsAvailable(); }
    LevelRushAssetModel& GetAssetModel() override { return assets_.GetAssetModel(); }

private:
    FeatureAssets<LevelRushAssetModel> assets_;
};

// In each entry, the first type is the class to build, and the others are what its constructor
// takes, in the same order. A changed constructor therefore needs a change here too.
static void RegisterLevelRushServices(Container& c) {
    c.AddClass<LevelRushProgressServices, LevelRushFeatureAssets, IViewPresentation,
               IRewardIconFactory, IProgressViewState, ILevelRushActivator, ILevelRushTiers,
               ILevelRushRewards, LevelRushRewardFlows>("LevelRushProgressServices");
    c.AddClass<LevelRushButtonServices, IFeatureEvents, LevelRushFeatureAssets, ILevelRushActivator,
               ILevelRushProgression, ILevelRushRewards, ILevelRushClientLevelResult,
               ILevelRushPreviewQuery, IFeatureSideButtonAnimatorRegistry>(
        "LevelRushButtonServices");
    c.AddClass<LevelRushIntroViewController, IViewPresentation, LevelRushFeatureAssets,
               IUserSettings, IUserSettingsGetter<LevelRushPersistentData>>(
        "LevelRushIntroViewController");
    // Takes two classes from the entries above, LevelRushProgressServices and
    // LevelRushIntroViewController, and is itself a part of LevelRushClientServices below.
    c.AddClass<LevelRushPlacementServices, LevelRushPopupRequest, ILevelRushActivator,
               LevelRushRewardFlows, LevelRushProgressServices, LevelRushIntroViewController>(
        "LevelRushPlacementServices");
    c.AddClass<LevelRushClientServices, IFlowStack, IFeatureSideButtonsRegistry,
               IFeatureActivatorRegistry, IPlacementRunnableRegistry, LevelRushButtonServices,
               LevelRushPlacementServices>("LevelRushClientServices");
    // Used by LevelRushCommands, which is added at the end of RegisterLevelRushViews. It takes
    // some concrete classes besides the interfaces.
    c.AddClass<LevelRushCheats, LevelRushFeatureActivator, ILevelRushActivator,
               LevelRushPersistedState, LevelRushProgression, ILevelRushRewards,
               LevelRushRewardFlows, ILevelRushClientLevelResult, IFeatureSideButtonAnimatorEvents,
               ILevelRushClientAssets>("LevelRushCheats");
}

void RegisterLevelRushViews(Container& c) {
    // The class is entered under its interface as well, because the services and the gallery ask
    // for LevelRushFeatureAssets and don't know LevelRushAssets.
    c.AddClass<LevelRushAssets, FeatureAssetsServices, LevelRushClientAssets>("LevelRushAssets")
        .As<LevelRushFeatureAssets>();
    RegisterLevelRushServices(c);
    c.Add<LevelRushClientSystem, LevelRushClientServices>("LevelRushClientSystem");
    // Offers a member of the client system as a service of its own, so that others can ask for the
    // activator without depending on the whole system.
    c.Provides("LevelRushClientSystem", &LevelRushClientSystem::featureActivator);
    c.AddClass<LevelRushConsequence, ILevelRushActivator, ILevelRushProgression,
               LevelRushFeatureAssets, IConsequenceRegistry>("LevelRushConsequence");
    c.AddClass<LevelRushInfoButtonLifecycleHandler, IFlowStack, IViewPresentation,
               LevelRushFeatureAssets>("LevelRushInfoButtonLifecycleHandler");
    c.AddClass<ComponentInjector<LevelRushTimer, ViewTime>, ViewTime>(
        "LevelRushTimerLifecycleHandler");
    // The services appear twice: inside ComponentInjector as the arguments of
    // MailRunGallery::Inject, and after it as what the injector itself is built from. Both lists
    // have to agree in types and order.
    c.AddClass<ComponentInjector<MailRunGallery, LevelRushFeatureAssets, IRewardIconFactory>,
               LevelRushFeatureAssets, IRewardIconFactory>("MailRunGalleryHandler");
    c.AddClass<LevelRushCommands, Commands, LevelRushCheats>("LevelRushCommands");
}

// Needs no container, because it only links names to component classes. The parts of the track,
// such as the rope and the progress bar, are separate components, so each has its own entry. A new
// component class has to be added here under its own name.
void RegisterLevelRushViewClasses() {
    RegisterComponent<LevelRushAnimationConfig>("LevelRushAnimationConfig");
    RegisterComponent<LevelRushAutoScroll>("LevelRushAutoScroll");
    RegisterComponent<LevelRushCharacter>("LevelRushCharacter");
    RegisterComponent<LevelRushCharacterController>("LevelRushCharacterController");
    RegisterComponent<LevelRushCheckpointIndicator>("LevelRushCheckpointIndicator");
    RegisterComponent<LevelRushConsequenceWidget>("LevelRushConsequenceWidget");
    RegisterComponent<LevelRushFeatureButton>("LevelRushFeatureButton");
    RegisterComponent<LevelRushInfoButton>("LevelRushInfoButton");
    RegisterComponent<LevelRushInfoView>("LevelRushInfoView");
    RegisterComponent<LevelRushIntroView>("LevelRushIntroView");
    RegisterComponent<LevelRushLives>("LevelRushLives");
    RegisterComponent<LevelRushProgressBar>("LevelRushProgressBar");
    RegisterComponent<LevelRushProgressView>("LevelRushProgressView");
    RegisterComponent<LevelRushQuay>("LevelRushQuay");
    RegisterComponent<LevelRushQuayLight>("LevelRushQuayLight");
    RegisterComponent<LevelRushRewardButton>("LevelRushRewardButton");
    RegisterComponent<LevelRushRope>("LevelRushRope");
    RegisterComponent<LevelRushTimer>("LevelRushTimer");
    RegisterComponent<MailRunGallery>("MailRunGallery");
}
