#include "AttribraSystem.h"
#include "ServedAttribution.h"
#include "analytics/events/EventClasses.h"
#include "boot/di/Container.h"

void RegisterAttribution(Container& c) {
    constexpr auto partners = "MobileMeasurementPartnerSystemBuilder",
                   attribra = "AttribraSystemBuilder";
    c.Add<MobileMeasurementPartnerSystem>(partners);
    c.Provides(partners, &MobileMeasurementPartnerSystem::persistableAttributionCache)
        .As<IPersistableAttributionCache>();
    c.Provides(partners, &MobileMeasurementPartnerSystem::mobileMeasurementPartnerRegistry)
        .As<IMobileMeasurementPartnerRegistry>();
    c.AddClass<ServedAttribution, IWebRequestFactory, IApplicationLifeCycleEvents>(
         "AttribraLibrary")
        .As<IAttribraSdk>();
    c.AddClass<AttribraSystem, IExternalAnalytics, IAnalytics, ISystemInfo,
               IMobileMeasurementPartnerRegistry, IAttribraSdk, IConstantsProvider>(attribra);
    c.AddClass<AttributionCommands, Commands, AttribraSystem, ISystemInfo, ServedAttribution,
               IWebRequestFactory>("AttributionCommands");
}

void RegisterAttributionEvents() { AddAttributionEvents(EventClasses::All()); }
