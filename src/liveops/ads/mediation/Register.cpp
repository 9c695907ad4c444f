#include "MedvaneMediation.h"
#include "boot/di/Container.h"

void RegisterMedvaneMediation(Container& c) {
    c.AddClass<MedvaneMediationSystem, IApplicationLifeCycleEvents, ISystemInfo, IConstantsProvider,
               IAdAvailabilityProvider, IRewardedVideoPresenter>("MedvaneMediationSystemBuilder");
}
