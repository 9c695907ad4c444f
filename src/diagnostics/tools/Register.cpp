#include "AirTest.h"
#include "BatteryLevelMeasurement.h"
#include "BuildSupport.h"
#include "FPSOverlay.h"
#include "KorvaneProfiler.h"
#include "MetricsCommands.h"
#include "TextureDebugTools.h"
#include "boot/di/Container.h"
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
}

void RegisterDiagnosticToolClasses() {
    RegisterComponent<FPSOverlayToggle>("FPSOverlayToggle");
    RegisterData<BuildProperties>(ShippedBuildProperties::path);
}
