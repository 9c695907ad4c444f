// Something that takes a while: after a moment the player sees that, and can do nothing else.
#pragma once
#include "foundation/fibers/routine.h"

struct ISharedViewControllersFactory;

namespace tournaments {
Routine WithSpinner(ISharedViewControllersFactory& dialogs, Routine work);
}
