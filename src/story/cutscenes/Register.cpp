/*
 * Tells the container which classes stand behind the interfaces around scenes, and registers the
 * components and the transitions' settings under their names. The second function needs no
 * container.
 */
#include "Cutscenes.h"
#include "IPlayCutsceneEvents.h"
#include "NoBackgroundCutscenes.h"
#include "TransitionController.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"

void RegisterCutscenes(Container& c) {
    c.AddClass<CutsceneLoader>("CutsceneLoader").As<ICutsceneLoader>();
    c.AddClass<ActionLogicRegistry>("ActionLogicRegistry").As<IActionLogicRegistry>();
    // The interface is its own implementation: it has events but no pure virtual methods, so it
    // can be created as it is.
    c.AddClass<IPlayCutsceneEvents>("PlayCutsceneEvents").As<IPlayCutsceneEvents>();
    c.AddClass<NoBackgroundCutscenes>("NoBackgroundCutscenes").As<IBackgroundCutsceneController>();
    // IViewStack is what the constructor of TransitionController takes.
    c.AddClass<TransitionController, IViewStack>("TransitionsSystemBuilder")
        .As<ITransitionController>();
}

void RegisterCutsceneClasses() {
    RegisterComponent<CutsceneWidget>("CutsceneWidget");
    RegisterComponent<TransitionView>("TransitionView");
    RegisterData<TransitionsConfig>(TransitionsConfig::path);
}
