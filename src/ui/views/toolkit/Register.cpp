#include "NoToolkitViews.h"
#include "SharedViewControllers.h"
#include "ViewAnimationAtStackChange.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"

void RegisterToolkitViews(Container& c) {
    c.AddClass<NoToolkitViews>("NoToolkitViews").As<IUIViewManager>();
    c.AddClass<ZenthraUi::SpinnerViewControllerTemp>("SpinnerViewControllerTemp")
        .As<ZenthraUi::ISpinnerViewController>();
    c.AddClass<ZenthraUi::BasicDialogViewControllerTemp>("BasicDialogViewControllerTemp")
        .As<ZenthraUi::IBasicDialogViewController>();
}

void RegisterToolkitViewClasses() {
    RegisterComponent<ViewStackAnimationTrigger>("ViewStackAnimationTrigger");
    RegisterComponent<ViewStackDelayNextAnimateIn>("ViewStackDelayNextAnimateIn");
}
