#include "BlurMirrors.h"
#include "PlanarReflectionController.h"
#include "ReflectionObject.h"
#include "boot/di/Container.h"
#include "cloud/content/ISystemContentLoader.h"
#include "engine/draw/cameras/camera.h"
#include "engine/node/component_classes.h"
#include "engine/node/node.h"
#include "foundation/console/commands.h"
#include "story/actions/ActionRegistration.h"
#include "story/cameras/ICameraEventsRegistry.h"
#include "story/cameras/ILocationCamera.h"

namespace {
// Gives the camera of places reflections in mirrors and in smooth cloth.
Routine AttachToLocationCamera(ILocationCamera* locationCamera) {
    co_yield NextStep;
    Camera* const camera = locationCamera->TryGetCamera();
    if (!camera) co_return;
    camera->Owner().Add<ReflectionObjectsCamera>();
    camera->Owner().Add<PlanarReflectionCamera>();
    LifecycleBroadcasting::NotifyNode(LifecycleMoment::Enabled, camera->Owner());
}

struct ReflectionsSystem {
    ReflectionsSystem(IDeviceTier& deviceTier, ILooks& looks)
        : planarReflectionRenderer(reflectionRendererRegistry, deviceTier),
          planarReflectionController(planarReflectionCameraController, planarReflectionRenderer,
                                     deviceTier, looks) {}
    ReflectionRendererRegistry reflectionRendererRegistry;
    PlanarReflectionRenderer planarReflectionRenderer;
    PlanarReflectionCameraController planarReflectionCameraController;
    PlanarReflectionController planarReflectionController;
};

struct ReflectionObjectsSystem {
    ReflectionObjectsSystem(ILocationCamera& locationCamera, ISystemContentLoader& contentLoader,
                            ICameraEventsRegistry& cameraEventsRegistry, ILooks& looks,
                            Commands& commands)
        : reflectionObjectController(cameraEventsRegistry), renderPass(looks) {
        commands.Add("ReflectionObjects.DebugLuminance",
                     "Shows the brightness of reflections on smooth cloth, from black to white",
                     {{"enable"}},
                     [](bool enable) { ReflectionObjectsRenderPass::DebugLuminance = enable; });
        contentLoader.RegisterInitializer("ReflectionObjects",
                                          AttachToLocationCamera(&locationCamera));
    }
    ReflectionObjectController reflectionObjectController;
    ReflectionObjectsRenderPass renderPass;
};
}  // namespace

void RegisterMirrors(Container& c) {
    constexpr auto reflections = "ClientReflectionSystemBuilder";
    c.Add<ReflectionsSystem, IDeviceTier, ILooks>(reflections);
    c.Provides(reflections, &ReflectionsSystem::planarReflectionController)
        .As<IPlanarReflectionController>();
    c.Provides(reflections, &ReflectionsSystem::reflectionRendererRegistry)
        .As<IReflectionRendererRegistry>();
    c.Add<ReflectionObjectsSystem, ILocationCamera, ISystemContentLoader, ICameraEventsRegistry,
          ILooks, Commands>("ReflectionObjectsSystem");
    c.AddClass<BlurRenderer, IReflectionRendererRegistry>("MirrorSystemBuilder");
}

void RegisterMirrorClasses() {
    PlanarReflection::AddShaders();
    RegisterComponent<PlanarReflection>("PlanarReflection");
    RegisterComponent<PlanarReflectionCamera>("PlanarReflectionCamera");
    RegisterComponent<ReflectionObject>("ReflectionObject");
    RegisterComponent<ReflectionObjectsCamera>("ReflectionObjectsCamera");
    RegisterComponent<SeenInMirrors>("SeenInMirrors");
    AddSceneAction<BlurMirrorsLogic, BlurRenderer>("BlurMirrors");
}
