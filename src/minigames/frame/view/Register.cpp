/*
 * Makes the shared parts of minigames available to the rest of the program. One function adds
 * services to the container, together with the types they depend on and the interfaces they are
 * offered as. The other registers component classes under their names and adds the packed files.
 * MinigamesSystem holds the parts that belong together: the shared camera, the handler that
 * connects placements to it, and the effect controller.
 */
#include "Canvas3dWidget.h"
#include "CheatButton.h"
#include "EffectController.h"
#include "MinigameFlowRunner.h"
#include "MinigamePlayCommand.h"
#include "MinigameRewards.h"
#include "MinigameSelectView.h"
#include "MinigameStartButton.h"
#include "MinigameViews.h"
#include "MinigamesCamera.h"
#include "MinigamesLevelRequirements.h"
#include "MinigamesUIProvider.h"
#include "MinigamesVisit.h"
#include "Physics2DUpdater.h"
#include "SimpleButtonAnimator.h"
#include "boot/configuration/ConfigurationSections.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"
#include "minigames/frame/IMinigameFlowEvents.h"

// The camera exists from the start, but is switched off.
struct MinigamesSystem {
    // Members are initialized in the order of their declaration: the asset model creates the
    // camera, and the placement handler then takes a reference to it. Moving assetModel below
    // camera would use it before it's constructed.
    MinigamesSystem() : camera(&assetModel.CreateMinigamesCamera()), placements_(*camera) {
        camera->SetEnabled(false);
    }

    MinigamesFrameworkAssetModel assetModel;
    // Points to the camera in the persistent scene, and is never null because it's taken from a
    // reference.
    IMinigamesCamera* const camera;
    EffectController effectController;

private:
    // Declared after camera because its constructor dereferences that pointer.
    MinigameCameraPlacementHandler placements_;
};

void RegisterMinigameFrameViews(Container& c) {
    // Each key is used to add a system and again to offer its members, so both uses have to match.
    constexpr auto frame = "MinigamesSystem", requirements = "MinigamesLevelRequirementSystem";
    c.Add<MinigamesSystem>(frame);
    // Offers a member of the system, so users can depend on the camera without knowing
    // MinigamesSystem.
    c.Provides(frame, &MinigamesSystem::camera);
    c.Provides(frame, &MinigamesSystem::effectController).As<IEffectController>();

    using Config = MinigamesLevelRequirementConfig;
    // The section must exist under this name in the configuration. The system below receives it as
    // IConfigGetter<Config>.
    AddSection<Config>(c, "MinigamesLevelRequirements");
    // The types after the system are its dependencies, in the order of its constructor's
    // parameters. A new parameter has to be added here in the same place.
    c.Add<MinigamesLevelRequirementSystem, IConfigGetter<Config>, IMainProgressionModel, IViewStack,
          ITaskActionRunner, ILevelFlowStarter>(requirements);
    // Only the handler is offered here, as an interface. The registry and the main progression
    // logic remain details of the system.
    c.Provides(requirements, &MinigamesLevelRequirementSystem::minigamesLevelRequirementHandler)
        .As<ILevelRequirementHandler>();

    using Rewards = MinigamesRewardsConfig;
    AddSection<Rewards>(c, "MinigamesRewards");
    c.Add<MinigamesRewardSystem, IConfigGetter<Rewards>, IMinigamesModel, IMinigamesRegistry>(
        "MinigamesRewardSystem");

    c.AddClass<MinigamesUIProvider, ITransitionController>("MinigamesUISystem")
        .As<IMinigamesClientUIProvider>();
    c.AddClass<MinigamesFrontendAssetModel>("MinigamesFrontendAssetModel")
        .As<IMinigamesFrontendAssetModel>();
    c.AddClass<IMinigameFlowEvents>("MinigameFlowEvents").As<IMinigameFlowEvents>();
    c.AddClass<MinigameFlowRunnerServices, ILocationCamera, IViewStack, ISceneLoaderCache,
               IMinigameFlowEvents>("MinigameFlowRunnerServices")
        .As<MinigameFlowRunnerServices>();
    // Offered as its own type as well as the interface. The button controller and the play command
    // below ask for the interface.
    c.AddClass<LumoraMinigamesFlowsFactory, IMinigamesFrontendFlowsFactory,
               MinigameFlowRunnerServices>("LumoraMinigamesFlowsFactory")
        .As<ILumoraMinigamesFlowsFactory, LumoraMinigamesFlowsFactory>();
    // The dependencies follow the order of the struct's fields. A MinigamesVisit keeps a reference
    // to this object instead of a copy, so it has to outlive any running visit.
    c.AddClass<MinigamesVisitServices, IFlowStack, IFullScreenManager, IMinigamesClientUIProvider>(
         "MinigamesVisitServices")
        .As<MinigamesVisitServices>();
    c.AddClass<MinigameStartButtonController, IMinigamesRegistry, IMinigamePreloader,
               ILumoraMinigamesFlowsFactory, MinigamesVisitServices>(
        "LumoraChallenge.Minigames.MinigamesSystem");
    c.AddClass<MinigamePlayCommand, Commands, IMinigamesRegistry, IMinigamesModel,
               IMinigamePreloader, ILumoraMinigamesFlowsFactory, MinigamesVisitServices,
               MinigameInPlay>("MinigamePlayCommand");
}

// The names are plain strings that happen to equal the class names, so renaming a class doesn't
// change the name it's registered under.
void RegisterMinigameFrameClasses() {
    RegisterComponent<Canvas3dWidget>("Canvas3dWidget");
    RegisterComponent<CheatButton>("CheatButton");
    RegisterComponent<LevelSelectButton>("LevelSelectButton");
    RegisterComponent<MinigameButton>("MinigameButton");
    RegisterComponent<MinigameCameraPlacement>("MinigameCameraPlacement");
    RegisterComponent<MinigameGameView>("MinigameGameView");
    RegisterComponent<MinigameLevelCompleteView>("MinigameLevelCompleteView");
    RegisterComponent<MinigameLevelRetryView>("MinigameLevelRetryView");
    RegisterComponent<MinigameParticleEffect>("MinigameParticleEffect");
    RegisterComponent<MinigameRewardWidget>("MinigameRewardWidget");
    RegisterComponent<MinigameSelectView>("MinigameSelectView");
    RegisterComponent<MinigameStartButton>("MinigameStartButton");
    RegisterComponent<MinigamesCamera>("MinigamesCamera");
    RegisterComponent<MinigamesLevelRequirementView>("MinigamesLevelRequirementView");
    RegisterComponent<NextLevelSelectView>("NextLevelSelectView");
    RegisterComponent<Physics2DUpdater>("Physics2DUpdater");
    RegisterComponent<SimpleButtonAnimator>("SimpleButtonAnimator");
    RegisterComponent<UIAspectScale>("UIAspectScale");
    AddPackedFiles("Minigames/");
}
