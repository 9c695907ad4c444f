#include "CameraDepthSorter.h"

#include "ViewMarkers.h"
#include "ViewVellumLayers.h"
#include "engine/draw/cameras/camera.h"

#include <algorithm>

namespace {
// Moves the camera to this position, and the view to the middle of what the camera sees. Canvases
// then correct their own position in SetSortingOrder. Returns how far the camera sees.
float PlaceLayer(IViewLayer& layer, Vector3 place, int order) {
    float depth = 0;
    Camera* const camera = layer.GetCamera() ? layer.GetCamera()->VellumCamera() : nullptr;
    if (camera) {
        depth = camera->far;
        camera->order = order;
        camera->layers = 1u << (order & 31);
        camera->Owner().SetWorldPosition(place);
    }
    if (const Ref<IView> view = layer.GetView()) {
        view->Root().SetWorldPosition(place + Vector3(0, 0, depth / 2));
        view->Root().SetLayerRecursively(order);
    }
    layer.SetSortingOrder(order);
    return depth;
}

bool KeepsInput(const IViewLayer& layer) {
    const Ref<IView> view = layer.GetView();
    return view && view->Root().Find<ViewInputAlwaysActive>();
}
}  // namespace

void CameraDepthSorter::Sort(const ViewLayers& layers) {
    Vector3 place = origin_;
    int order = startSortingOrder_;
    std::size_t topBlocking = 0;
    for (std::size_t i = 0; i < layers.size(); ++i) {
        place.z += 2 * PlaceLayer(*layers[i], place, order);
        if (layers[i]->BlocksInput()) topBlocking = i;
        order = std::min(order + 1, ViewVellumLayers::LastVellumViewLayer);
    }
    for (std::size_t i = 0; i < layers.size(); ++i)
        layers[i]->SetInputEnabled(i >= topBlocking || KeepsInput(*layers[i]));
}
