#include "AirTest.h"
#include "BatteryLevelMeasurement.h"
#include "BuildSupport.h"
#include "DeviceClockWarning.h"
#include "FPSOverlay.h"
#include "KorvaneProfiler.h"
#include "MemoryCommands.h"
#include "MetricsCommands.h"
#include "RequestStatistics.h"
#include "TextureDebugTools.h"
#include "analytics/events/EventClasses.h"
#include "boot/configuration/ConfigurationSections.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"

void RegisterDiagnosticTools(Container& c) {
    c.AddClass<ShippedBuildProperties>("BuildSupportSystemBuilder").As<IBuildProperties>();
    c.Add<TextureDebugToolsSystem, Commands, ICharacterPlacementController, ILocationSwitcher>(
        "TextureDebugToolsSystem");
    c.AddClass<AirTest::KorvaneAirTestSystem>("KorvaneAirTestSystemBuilder")
        .As<AirTest::KorvaneAirTestSystem>();
    c.AddClass<FPSOverlay, Commands, IDownloadStatsTracker>("FPSOverlay");
    c.AddClass<BatteryLevelMeasurementSystem, Commands>("BatteryLevelMeasurementSystem");
    c.AddClass<KorvaneProfilerCommandHandler, Commands, IActivityEvents>(
        "KorvaneProfilerCommandHandler");
    c.AddClass<MetricsCommands, Commands>("MetricsCommands");
    c.AddClass<MemoryCommands, Commands>("MemoryCommands");
    c.AddClass<DebuggingToolsSystem, ICloudResponseEvents>("DebuggingToolsSystemBuilder");
    AddSection<KorvaneRequestDiagnosticsConfig>(c, "KorvaneRequestDiagnosticsConfig");
    c.AddClass<RequestStatisticsReporter, IRequestEvents, IAnalytics,
               IConfigGetter<KorvaneRequestDiagnosticsConfig>, IApplicationLifeCycleEvents,
               ISystemInfo>("KorvaneRequestDiagnosticsSystemBuilder");
}

void RegisterDiagnosticToolClasses() {
    DebugTexture::AddShaders();
    RegisterComponent<FPSOverlayToggle>("FPSOverlayToggle");
    RegisterData<BuildProperties>(ShippedBuildProperties::path);
    AddRequestStatisticsEvents(EventClasses::All());
}
