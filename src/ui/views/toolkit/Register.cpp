#include "NoToolkitViews.h"
#include "SharedViewControllers.h"
#include "boot/di/Container.h"

void RegisterToolkitViews(Container& c) {
    c.AddClass<NoToolkitViews>("NoToolkitViews").As<IUIViewManager>();
    c.AddClass<ZenthraUi::SpinnerViewControllerTemp>("SpinnerViewControllerTemp")
        .As<ZenthraUi::ISpinnerViewController>();
    c.AddClass<ZenthraUi::BasicDialogViewControllerTemp>("BasicDialogViewControllerTemp")
        .As<ZenthraUi::IBasicDialogViewController>();
}
