#include "AirTest.h"
#include "BuildSupport.h"
#include "FPSOverlay.h"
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
}

void RegisterDiagnosticToolClasses() {
    RegisterComponent<FPSOverlay>("FPSOverlay");
    RegisterData<BuildProperties>(ShippedBuildProperties::path);
}
