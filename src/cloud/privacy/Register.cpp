#include "PersonalData.h"
#include "PersonalProperties.h"
#include "analytics/events/EventClasses.h"
#include "boot/di/Container.h"

void RegisterPersonalData(Container& c) {
    c.AddClass<PersonalProperties, IAccount, ISystemInfo, ITrackingStatus>(
         "PersonalPropertiesProviderSystemBuilder")
        .As<IPersonalProperties>();
    c.AddClass<PersonalDataUpdateController, IPersonalProperties, IAnalytics,
               IApplicationLifeCycleEvents>("PersonalDataSystemBuilder");
}

void RegisterPersonalDataEvents() { AddPersonalDataEvents(EventClasses::All()); }
