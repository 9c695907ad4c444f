#include "SuperMagicSystem.h"
#include "analytics/events/EventClasses.h"
#include "boot/configuration/ConfigurationSections.h"

void RegisterSuperMagic(Container& c) {
    AddSection<SuperMagicConfig>(c, "SuperMagic");
    constexpr auto name = "SuperMagicSystem";
    using System = SuperMagicSystem;
    c.Add<System, IConfigGetter<SuperMagicConfig>, IMainProgressionModel, ILevelSessionBasicEvents,
          IFeatureManager, IInventoryService, IAnalytics, IFeatureTimerRegistry, Commands>(name);
    c.Provides(name, &System::superMagic).As<ISuperMagic>();
    c.Provides(name, &System::activation).As<ISuperMagicPreviewQuery>();
}

void RegisterSuperMagicEvents() { AddSuperMagicEvents(EventClasses::All()); }
