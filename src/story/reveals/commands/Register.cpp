#include "RevealCommands.h"
#include "boot/di/Container.h"

void RegisterRevealCommands(Container& c) {
    c.AddClass<RevealCommandServices, ICustomizablesRegistry, ICustomizationModel,
               ICustomizationTransitionController, IPropVisualizerController,
               RevealOverlayController, RevealCharacterController, ISecondaryLocationCamera,
               IPauseController, IViewStack>("RevealCommandServices");
    c.AddClass<RevealCommands, Commands, RevealCommandServices>("RevealCommands");
}
