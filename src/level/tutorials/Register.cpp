/*
 * Registers the system behind a tutorial's visuals and its factory with the container, and the
 * tutorial's components under their names.
 */
#include "TutorialArrowBounce.h"
#include "TutorialView.h"
#include "TutorialVisuals.h"
#include "boot/di/Container.h"
#include "diagnostics/tier/IDeviceTier.h"
#include "engine/node/component_classes.h"
#include "ui/views/stack/IViewPresentation.h"

void RegisterTutorialVisuals(Container& c) {
    constexpr auto name = "TutorialVisualsSystemBuilder";
    c.Add<TutorialVisualsSystem, IDeviceTier, IViewPresentation>(name);
    // The shared name ties both calls together: the factory comes from a member of the system
    // added above.
    c.Provides(name, &TutorialVisualsSystem::tutorialVisualsFactory).As<ITutorialVisualsFactory>();
}

void RegisterTutorialVisualsClasses() {
    RegisterComponent<TutorialArrowBounce>("TutorialArrowBounce");
    RegisterComponent<TutorialPieceAnimator>("TutorialPieceAnimator");
    RegisterComponent<TutorialView>("TutorialView");
}
