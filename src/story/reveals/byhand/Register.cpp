#include "ByHandCommands.h"
#include "InteractiveChangeCustomizationAction.h"
#include "InteractiveCustomizationTransitionsSystem.h"
#include "InteractiveTransitionTutorialHandController.h"
#include "PaintInteractiveTransitionView.h"
#include "PeelInteractiveTransitionView.h"
#include "PeelSprite.h"
#include "TapInteractiveTransitionView.h"
#include "TapSprite.h"
#include "TexturesDebug.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"
#include "story/actions/ActionRegistration.h"
#include "story/reveals/LookPreloader.h"

void RegisterChangesByHand(Container& c) {
    c.Add<InteractiveCustomizationTransitionsSystem,
          ICustomizationTransitionAnimatorFactoryController, IPauseController, ILocationCamera,
          IViewStack, IDeviceTier, ICharacterAnimationController, LookPreloader>(
        "InteractiveCustomizationTransitionsSystem");
    c.AddClass<ByHandCommands, Commands, IViewStack>("ByHandCommands");
}

void RegisterChangesByHandClasses() {
    AddSceneAction<InteractiveChangeCustomizationActionLogic, ICustomizablesRegistry,
                   ICustomizationModel, ICustomizationTransitionController>(
        "InteractiveChangeCustomization");
    RegisterComponent<InteractiveTransitionTutorialHandController>(
        "InteractiveTransitionTutorialHandController");
    RegisterComponent<PaintInteractiveTransitionView>("PaintInteractiveTransitionView");
    RegisterComponent<PeelInteractiveTransitionView>("PeelInteractiveTransitionView");
    RegisterComponent<PeelSprite>("PeelSprite");
    RegisterComponent<PictureFrame>("PictureFrame");
    RegisterComponent<TapInteractiveTransitionView>("TapInteractiveTransitionView");
    RegisterComponent<TapSprite>("TapSprite");
    RegisterComponent<TexturesDebug>("TexturesDebug");
    PaintInteractiveTransitionView::AddShaders();
    PeelSprite::AddShaders();
}
