/*
 * Tells the container how to build the system of canvas views and which of its members to hand out
 * under their interfaces, and gives the component classes their names. The system is built as a
 * whole from services that the container supplies; classes such as CameraFade then receive one of
 * its members without knowing the system.
 */
#include "CameraFade.h"
#include "KorvaneUISystem.h"
#include "ViewCommands.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"

void RegisterCanvasViews(Container& c) {
    // Ties the Provides calls below to the system's entry, so they must all use the same name.
    constexpr auto name = "KorvaneUISystemBuilder";
    c.Add<KorvaneUISystem, IViewStack, IViewPresentationEvents, IViewLayerFactory,
          ISceneObjectAnimationPlayerFactory, ILanguageFormatterPicker, ISystemContentLoader>(name);
    c.Provides(name, &KorvaneUISystem::inputController).As<IInputController>();
    c.Provides(name, &KorvaneUISystem::viewFocusAnimatorController)
        .As<IViewFocusAnimatorController>();
    c.Provides(name, &KorvaneUISystem::viewAnimationQuerying).As<IViewAnimationQuerying>();
    c.Provides(name, &KorvaneUISystem::viewStackWidgetController).As<IViewStackWidgetController>();
    c.AddClass<CameraFade, IInputController>("CameraFade").As<ICameraFade>();
    c.AddClass<ViewCommands, Commands, IViewStack, IViewPresentation, ViewFrameworkDebug,
               IViewStackWidgetController>("ViewCommands");
}

void RegisterCanvasViewClasses() {
    RegisterComponent<SuppressViewFocusAnimations>("SuppressViewFocusAnimations");
    RegisterComponent<TouchAnimator>("TouchAnimator");
    RegisterComponent<EventTriggerAnimator>("EventTriggerAnimator");
    RegisterComponent<ViewAnimator>("ViewAnimator");
    RegisterComponent<ViewFocusAnimationsOnlyWhenTopView>("ViewFocusAnimationsOnlyWhenTopView");
    RegisterComponent<ViewFocusAnimator>("ViewFocusAnimator");
    RegisterComponent<ViewStackWidget>("ViewStackWidget");
}
