#include "Looks.h"
#include "boot/di/Container.h"
#include "foundation/console/commands.h"

void RegisterLooks(Container& c) { c.AddClass<Looks, Commands>("Looks").As<ILooks>(); }
