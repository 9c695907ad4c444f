// Runs work that may take a while. Blocks input meanwhile, and shows a spinner after a moment.
#pragma once
#include "foundation/fibers/routine.h"

struct ISharedViewControllersFactory;

namespace tournaments {
Routine WithSpinner(ISharedViewControllersFactory& dialogs, Routine work);
}
