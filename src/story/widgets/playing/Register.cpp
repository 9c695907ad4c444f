#include "CharacterWidgetController.h"
#include "CutsceneWidgetController.h"
#include "WidgetCommands.h"
#include "boot/di/Container.h"
#include "diagnostics/tier/IDeviceTier.h"
#include "foundation/console/commands.h"
#include "level/scenes/IRegisterLevelCutsceneLogic.h"
#include "story/characters/animation/ICharacterAnimationCurves.h"
#include "story/customization/items/ICustomizationItemCollection.h"
#include "story/customization/scenes/CustomizationActions.h"
#include "story/locations/ILocationSwitcher.h"
#include "story/rendering/IBundledShaderMaterialPatcher.h"
#include "story/rendering/textures/ITextureLoader.h"
#include "story/transitions/ITransitionController.h"

void RegisterStoryWidgets(Container& c) {
    c.AddClass<WidgetPeopleServices, ICharacterLoader, ICharacterAttachmentLoader,
               IBundledShaderMaterialPatcher, ICharacterVisualizerControllerRegistry,
               ITextureDatabaseIdProvider, ICustomizationItemCollection, IUserSettings, IAnalytics>(
         "WidgetPeopleServices")
        .As<WidgetPeopleServices>();
    c.AddClass<WidgetSceneServices, ICutsceneLoader, ICutsceneDependencyHandlerRegistry,
               ICameraLocationRegistry, ICharacterAnimationCurves,
               ICustomizationsActionsRegisterLogic, ILocationSwitcher, ITransitionController,
               IDeviceTier, IRegisterLevelCutsceneLogic>("WidgetSceneServices")
        .As<WidgetSceneServices>();
    c.AddClass<CutsceneWidgetHandler, WidgetSceneServices, WidgetPeopleServices>(
         "CutsceneWidgetsSystemBuilder")
        .As<CutsceneWidgetHandler>();
    c.AddClass<CharacterWidgetHandler, WidgetPeopleServices>("CharacterWidgetsSystemBuilder")
        .As<CharacterWidgetHandler>();
    c.AddClass<WidgetCommands, Commands, CutsceneWidgetHandler, CharacterWidgetHandler>(
        "WidgetCommands");
}
