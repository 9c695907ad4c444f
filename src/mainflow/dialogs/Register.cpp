/*
 * Registers the factory for the shared dialogs, a spinner for the UI toolkit and the console
 * commands, and names the two view classes.
 */
#include "DialogCommands.h"
#include "SharedViewControllers.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"

void RegisterSharedDialogs(Container& c) {
    c.AddClass<SharedViewControllersFactory, IViewPresentation>(
         "SharedViewControllersSystemBuilder")
        .As<ISharedViewControllersFactory>();
    // Offered under the toolkit's interface, which is a different type from the
    // ISpinnerViewController of the shared dialogs.
    c.AddClass<ToolkitSpinner, ISharedViewControllersFactory>("ToolkitSpinner")
        .As<ZenthraUi::ISpinnerViewController>();
    c.AddClass<DialogCommands, Commands, ISharedViewControllersFactory, IViewPresentation,
               IViewStack>("DialogCommands");
}

void RegisterSharedDialogClasses() {
    RegisterComponent<BasicDialogView>("BasicDialogView");
    RegisterComponent<SpinnerView>("SpinnerView");
}
