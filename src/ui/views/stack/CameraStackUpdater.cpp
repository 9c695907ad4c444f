#include "CameraStackUpdater.h"

#include "BaseViewCamera.h"
#include "IViewStack.h"
#include "IViewStackEvents.h"
#include "engine/draw/cameras/camera.h"

CameraStackUpdater::CameraStackUpdater(const IViewStack& viewStack, IViewStackEvents& events,
                                       IBaseViewCameraCollection& baseCameras)
    : viewStack_(viewStack),
      baseCameras_(baseCameras),
      stackChanged_(events.StackChanged.Connect([this](IViewStack&) { Organize(); })),
      topCameraChanged_(baseCameras.TopCameraChanged.Connect(
          [this](BaseViewCamera*, BaseViewCamera*) { Organize(); })) {}

// In a tall stack the top views share one camera order, so placeAmongEquals decides between them.
void CameraStackUpdater::Organize() const {
    int place = 0;
    const auto add = [&place](Camera* camera) {
        if (camera) camera->placeAmongEquals = place++;
    };
    if (const BaseViewCamera* const base = baseCameras_.TopCamera()) add(base->VellumCamera());
    for (int i = 0; i < viewStack_.Count(); ++i)
        if (const IViewCamera* const camera = viewStack_.GetLayerAt(i).GetCamera())
            add(camera->VellumCamera());
}
