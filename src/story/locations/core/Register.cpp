/*
 * Tells the container how to build the system of places and which of its members other code can
 * ask for, mostly by interface. The loader factory is registered on its own, because the system
 * takes it as a constructor argument. A second function registers the components by name and adds
 * the packed files of the places.
 */
#include "LumoraCoreSystem.h"
#include "SceneImporting.h"
#include "boot/di/Container.h"
#include "cloud/content/IDownloadRequestFactory.h"
#include "engine/draw/cameras/camera.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"
#include "story/rendering/IBundledShaderMaterialPatcher.h"
#include "story/rendering/IMeshRendererQualityIdGetter.h"
#include "ui/views/stack/IViewStack.h"

void RegisterLocationCore(Container& c) {
    c.AddClass<SceneLoaderFactory, IDownloadRequestFactory, IMeshRendererQualityIdGetter,
               IExistenceQuerier, IBundledShaderMaterialPatcher>("SceneLoadingSystemBuilder")
        .As<ISceneLoaderFactory>();

    using Core = LumoraCoreSystem;
    // The name links each member offered below to the system that owns it.
    constexpr auto core = "LumoraCoreSystemBuilder";
    // The types after Core follow the order of the constructor's parameters, so a change there
    // must be repeated here.
    c.Add<Core, IViewStack, ISceneLoaderFactory, IBundledShaderMaterialPatcher>(core);
    c.Provides(core, &Core::locationSwitcher).As<ILocationSwitcher>();
    c.Provides(core, &Core::spatialPointProjectionAreaHandler)
        .As<ISpatialPointProjectionAreaHandler>();
    // The event structs have no separate interface, so they are offered as their own type.
    c.Provides(core, &Core::switcherEvents);
    c.Provides(core, &Core::loaderEvents);
    c.Provides(core, &Core::locationCamera).As<ILocationCamera>();
    c.Provides(core, &Core::secondaryLocationCamera).As<ISecondaryLocationCamera>();
    c.Provides(core, &Core::defaultCameraPointHandler).As<IDefaultCameraPointHandler>();
    c.Provides(core, &Core::cameraFactoryRegistry).As<ICameraFactoryRegistry>();
    c.Provides(core, &Core::locationSceneEvents);
    c.Provides(core, &Core::sceneLoaderCache).As<ISceneLoaderCache>();
    c.Provides(core, &Core::cameraEventsRegistry).As<ICameraEventsRegistry>();
}

void RegisterLocationCoreClasses() {
    RegisterComponent<SpatialPoint>("SpatialPoint");
    RegisterComponent<SpatialPointProjectionArea>("SpatialPointProjectionArea");
    RegisterComponent<LightsRoot>("LightsRoot");
    RegisterComponent<ReplaceableRoot>("ReplaceableRoot");
    RegisterComponent<ImportedCameraAnimations>("ImportedCameraAnimations");
    AddPackedFiles("Locations/");
}
