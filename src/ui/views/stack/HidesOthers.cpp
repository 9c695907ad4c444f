#include "HidesOthers.h"

#include "IViewStack.h"
#include "engine/draw/cameras/camera.h"

void SetHidesOthers(const IViewStack& stack, const IView& view, bool hidesOthers) {
    const auto layer = stack.FindLayer(view);
    if (Camera* const camera = layer ? layer->GetCamera()->VellumCamera() : nullptr)
        camera->hidesOthers = hidesOthers;
}
