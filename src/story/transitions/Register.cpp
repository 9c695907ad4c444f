#include "BlackBars.h"
#include "Curtain.h"
#include "CutoutCircleMask.h"
#include "DreamTransition.h"
#include "LocationSwitchAutoTransitions.h"
#include "ScreenSpacePattern.h"
#include "ScreenSpacePatternTileRate.h"
#include "SpeakerIris.h"
#include "TransitionActions.h"
#include "TransitionCommands.h"
#include "TransitionController.h"
#include "TransitionViewAnimations.h"
#include "UICircle.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"
#include "story/actions/ActionRegistration.h"
#include "story/locations/ILocationSwitcherEvents.h"
#include "ui/views/stack/IViewStack.h"

void RegisterTransitions(Container& c) {
    c.AddClass<TransitionController, IViewStack>("TransitionsSystemBuilder")
        .As<ITransitionController>();
    c.AddClass<LocationSwitchAutoTransitions, ILocationSwitcherEvents, ITransitionController>(
        "LocationSwitchAutoTransitions");
    c.AddClass<TransitionCommands, Commands, ITransitionController>("TransitionCommands");
    c.AddClass<ScreenSpacePatternGraphicHandler>("ScreenSpacePatternGraphicHandler");
    c.AddClass<WaitForTransitionViewAnimationHandler, ITransitionController>(
        "WaitForTransitionViewAnimationHandler");
    c.AddClass<SpeakerIrisHandler, IDialogControllerEvents, ICharacterAnimationController,
               ILocationCamera>("SpeakerIrisHandler");
    c.AddClass<BlackBarsController, IViewStack>("BlackBarsSystemBuilder");
}

void RegisterTransitionClasses() {
    AddSceneAction<ShowTransitionViewActionLogic, ITransitionController>("ShowTransition");
    AddSceneAction<HideTransitionViewActionLogic, ITransitionController>("HideTransition");
    AddSceneAction<EmptyTransitionActionLogic>("EmptyTransition");
    AddSceneAction<BlackBarsActionLogic, BlackBarsController>("BlackBarsActionData");

    AddSceneAction<DreamTransitionActionLogic, ILocationCamera, IViewStack,
                   ICharacterAnimationController>("DreamTransitionActionData");

    RegisterComponent<TransitionView>("TransitionView");
    RegisterComponent<DreamTransitionView>("DreamTransitionView");
    DreamTransitionView::AddShaders();
    RegisterComponent<VellumAnimatorViewAnimation>("VellumAnimatorViewAnimation");
    RegisterComponent<WaitForTransitionViewAnimation>("WaitForTransitionViewAnimation");
    RegisterComponent<ScreenSpacePatternGraphic>("ScreenSpacePatternGraphic");
    RegisterComponent<BackgroundScroller>("BackgroundScroller");
    RegisterComponent<StripCurtain>("StripCurtain");
    RegisterComponent<PieceCurtain>("PieceCurtain");
    RegisterComponent<ShutterCurtain>("ShutterCurtain");
    RegisterComponent<ScreensAway>("ScreensAway");
    RegisterComponent<BlackBarsView>("BlackBarsView");
    RegisterComponent<Transitions::CutoutCircleMask>("CutoutCircleMask");
    RegisterComponent<Transitions::UICircle>("UICircle");
    RegisterComponent<SpeakerIris>("SpeakerIris");
    RegisterComponent<ScreenSpacePatternTileRate>("ScreenSpacePatternTileRate");
    ScreenSpacePatternTileRate::AddShaders();
    ScreenSpacePatternGraphic::AddShaders();
    RegisterData<TransitionsConfig>(TransitionsConfig::path);
    RegisterData<ScreenSpacePatternDatabase>(ScreenSpacePatternDatabase::path);
}
