#include "NoTutorials.h"
#include "boot/di/Container.h"

void RegisterViewTutorials(Container& c) {
    c.AddClass<NoTutorials>("NoTutorials").As<ITutorials, ITutorialInvoker>();
}
