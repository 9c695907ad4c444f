#include "NoSideButtonAnimations.h"
#include "boot/di/Container.h"

void RegisterEntryPoints(Container& c) {
    c.AddClass<IFeatureSideButtonAnimatorEvents>("FeatureSideButtonAnimatorEvents")
        .As<IFeatureSideButtonAnimatorEvents>();
    c.AddClass<NoSideButtonAnimations>("NoSideButtonAnimations")
        .As<IFeatureSideButtonAnimationsInvoker>();
}
