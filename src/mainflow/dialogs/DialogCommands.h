// Commands that show the shared dialogs.
#pragma once
#include "ISharedViewControllersFactory.h"

class Commands;
struct IViewPresentation;
struct IViewStack;

class DialogCommands {
public:
    DialogCommands(Commands& commands, ISharedViewControllersFactory& controllers,
                   IViewPresentation& viewPresentation, const IViewStack& viewStack);

private:
    // Made once in the constructor and kept, so that each Dialog.Spin call reaches the same
    // spinner.
    std::unique_ptr<ISpinnerViewController> spinner_;
};
