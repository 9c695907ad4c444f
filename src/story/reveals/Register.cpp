#include "CharacterRevealFX.h"
#include "LookPreloader.h"
#include "RevealActions.h"
#include "RevealOverlayView.h"
#include "RevealSystem.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"
#include "story/actions/ActionRegistration.h"

void RegisterReveals(Container& c) {
    c.AddClass<LookPreloader, IPropVariationLoader, IPropVisualizerController,
               ICustomizablesRegistry, LinkedCustomizableController>("LookPreloader");
    constexpr auto reveals = "LumoraRevealSystemBuilder";
    c.Add<LumoraRevealSystem, IViewStack, ISecondaryLocationCamera, ICharacterPlacementController,
          ICharacterLoader, ICharactersController, ICameraEventsRegistry>(reveals);
    c.Provides(reveals, &LumoraRevealSystem::revealAttachmentController)
        .As<IRevealAttachmentController>();
    c.Provides(reveals, &LumoraRevealSystem::revealLayerUtility).As<IRevealLayerUtility>();
    c.Provides(reveals, &LumoraRevealSystem::revealCharacterController)
        .As<RevealCharacterController>();
    c.Provides(reveals, &LumoraRevealSystem::revealOverlayController).As<RevealOverlayController>();
}

void RegisterRevealClasses() {
    AddSceneAction<ShowRevealOverlayLogic, RevealOverlayController, ISecondaryLocationCamera>(
        "ShowRevOverlay");
    AddSceneAction<HideRevealOverlayActionLogic, RevealOverlayController>("HideRevOverlay");
    AddSceneAction<SetPreRevealLocationActionLogic, IEpisodeModel, ILocationSwitcher,
                   ICustomizationModel, IPropVisualizerController>("SetRevealLoc");
    AddSceneAction<EnableRevealCameraActionLogic, ISecondaryLocationCamera>("EnableRCam");
    AddSceneAction<DisableRevealCameraActionLogic, ISecondaryLocationCamera>("DisableRCam");
    AddSceneAction<AddRevealCharacterActionLogic, RevealCharacterController>(
        "AddRevealCharacterActionData");
    AddSceneAction<RemoveRevealCharacterActionLogic, RevealCharacterController>(
        "RemoveRevealCharacterActionData");
    AddSceneAction<CharacterRevealFXActionLogic, ICharacterPlacementController,
                   ICameraEventsRegistry, ISoundActionUtility>("CharacterRevealFXActionData");

    RegisterComponent<CharacterRevealFX>("CharacterRevealFX");
    RegisterComponent<RevealOverlayView>("RevealOverlayView");
    RevealOverlayView::AddShaders();
}
