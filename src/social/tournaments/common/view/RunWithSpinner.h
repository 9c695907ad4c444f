// Runs work that may take a while. Blocks input while it runs, and shows a spinner after a moment.
#pragma once
#include "foundation/fibers/routine.h"

struct ISharedViewControllersFactory;

namespace tournaments {
Routine RunWithSpinner(ISharedViewControllersFactory& dialogs, Routine work);
}
