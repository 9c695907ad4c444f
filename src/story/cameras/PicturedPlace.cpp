/*
 * Shows a picture copied from a template while the location camera is active but has no place of
 * its own to show. Update checks this at the start of each frame. The picture is made on the first
 * frame that needs it, and after that it's only switched on and off.
 */
#include "PicturedPlace.h"

#include "ILocationCamera.h"
#include "engine/canvas/canvas.h"
#include "engine/draw/camera.h"
#include "engine/node/node_tree.h"
#include "engine/node/templates.h"

static constexpr int spareLayer = 15;  // that no other camera sees

static Node& MakePlace() {
    Node& place = NodeTree::Current().KeptScene().AddChild("Place");
    Camera& camera = place.AddChild("Camera").Add<Camera>();
    camera.SeeOnlyBelow(place);
    camera.order = -2;  // the location camera has -1, views begin with 0
    Node* const picture = Templates::Current().Copy("MainFlow/Place", place);
    picture->Find<Canvas>()->SetCamera(camera);
    // Must follow the copy, so that the picture's nodes get the layer as well. The camera's mask
    // below is then 1 << 15 = 32768, which is this layer alone.
    place.SetLayerBelow(spareLayer);
    camera.layers = 1u << spareLayer;
    return place;
}

PicturedPlace::PicturedPlace(ILocationCamera& locationCamera)
    : locationCamera_(locationCamera),
      frameStarts_(Camera::FrameStarts.Connect([this] { Update(); })) {}

void PicturedPlace::Update() {
    const bool isSeen = locationCamera_.IsActive() && !locationCamera_.ExclusiveScene();
    if (isSeen && !place_) place_ = MakePlace();
    if (place_) place_->SetActive(isSeen);
}
