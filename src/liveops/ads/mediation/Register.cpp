#include "MedvaneMediation.h"
#include "boot/configuration/ConfigurationSections.h"

void RegisterMedvaneMediation(Container& c) {
    AddSection<MedvaneConfig>(c, "MedvaneConfig");
    c.AddClass<MedvaneMediationSystem, IApplicationLifeCycleEvents, ISystemInfo, IConstantsProvider,
               IConfigGetter<MedvaneConfig>, IAdAvailabilityProvider, IRewardedVideoPresenter>(
        "MedvaneMediationSystemBuilder");
}
