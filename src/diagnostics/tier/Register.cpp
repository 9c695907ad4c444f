/*
 * Registers the tier system, its console commands and the quality settings with the container,
 * each configuration section ahead of the class that takes it. A second function registers the
 * event and the checks of the model tables.
 */
#include "DeviceTier.h"
#include "QualitySettings.h"
#include "TierCommands.h"
#include "analytics/events/EventClasses.h"
#include "boot/configuration/ConfigurationSections.h"
#include "engine/node/content_check.h"

void RegisterTier(Container& c) {
    constexpr auto name = "TieredPerformanceSystemBuilder";
    AddSection<TieredPerformanceConfig>(c, "tieredPerformanceConfig");
    c.Add<TieredPerformanceSystem, IConfigGetter<TieredPerformanceConfig>, IAnalytics, ISystemInfo>(
        name);
    // Shares the name with the system above, because the device tier is a member of it.
    c.Provides(name, &TieredPerformanceSystem::deviceTier).As<IDeviceTier>();
    c.AddClass<TierCommands, Commands, IDeviceTier>("TierCommands");

    AddSection<QualitySettingsConfiguration>(c, "QualitySettingsConfiguration");
    c.AddClass<QualitySettings, IDeviceTier, ISystemContentLoader,
               IConfigGetter<QualitySettingsConfiguration>>("QualitySettingsSystemBuilder");
}

void RegisterTierClasses() {
    AddDeviceTierEvents(EventClasses::All());
    // These paths must match the places TieredPerformanceSystem reads from. At run time a broken
    // table only causes a warning, and its machines get their tier from elsewhere.
    AddTextFiles(FallbackTierSelector::path, FindModelTableError);
    AddTextFiles("DeviceScores/", FindModelTableError);
}
