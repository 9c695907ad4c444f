// Something that may take a while: the player can do nothing else, and sees that after a moment.
#pragma once
#include "foundation/fibers/routine.h"

struct ISharedViewControllersFactory;

namespace tournaments {
Routine WithSpinner(ISharedViewControllersFactory& dialogs, Routine work);
}
