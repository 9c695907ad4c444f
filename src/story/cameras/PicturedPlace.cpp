#include "PicturedPlace.h"

#include "engine/canvas/canvas.h"
#include "engine/draw/camera.h"
#include "engine/node/node_tree.h"
#include "engine/node/templates.h"

static Node& MakePlace() {
    Node& place = NodeTree::Current().KeptScene().AddChild("Place");
    Camera& camera = place.AddChild("Camera").Add<Camera>();
    camera.SeeOnlyBelow(place);
    camera.order = -1;  // views begin with 0
    Node* const picture = Templates::Current().Copy("MainFlow/Place", place);
    picture->Find<Canvas>()->SetCamera(camera);
    return place;
}

void PicturedPlace::SetActive(bool isActive) {
    if (isActive && !place_) place_ = Ref<Node>(MakePlace());
    if (place_) place_->SetActive(isActive);
}
