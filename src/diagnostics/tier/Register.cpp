#include "NoTier.h"
#include "QualitySettings.h"
#include "cloud/sync/ConfigurationSections.h"

void RegisterTier(Container& c) {
    AddSection<QualitySettingsConfiguration>(c, "QualitySettingsConfiguration");
    c.AddClass<QualitySettings, IDeviceTier, ISystemContentLoader,
               IConfigGetter<QualitySettingsConfiguration>>("QualitySettingsSystemBuilder");
    c.AddClass<NoTier>("NoTier").As<IDeviceTier>();
}
