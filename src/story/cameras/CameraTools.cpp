#include "CameraTools.h"

#include "engine/canvas/canvas.h"
#include "engine/canvas/image.h"
#include "engine/draw/cameras/camera.h"
#include "engine/draw/texture.h"
#include "engine/node/node_tree.h"

void LocationCameraDefaults::OnCreated() {
    if (const Camera* const camera = Owner().Find<Camera>()) FieldOfView = camera->fieldOfView;
    DefaultPosition = Owner().WorldPosition();
    DefaultRotation = Owner().WorldRotation();
}

// Draws above all views, in the upper left corner.
void SecondaryCameraDebug::OnEnabled() {
    Node& corner = NodeTree::Current().PersistentScene().AddChild("SecondaryCameraDebug");
    Camera& camera = corner.AddChild("Camera").Add<Camera>();
    camera.SetRootNode(corner);
    camera.order = 1000;
    camera.clear = Clear::Depth;
    camera.part = {0, 0.75f, 0.25f, 0.25f};
    Node& canvas = corner.AddChild("Canvas");
    canvas.AddRectangle();
    canvas.Add<Canvas>().SetCamera(camera);
    picture_ = canvas.AddChild("Picture");
    picture_->Add<TextureImage>().touch = false;
}

void SecondaryCameraDebug::OnEndOfFrame() {
    const Camera* const camera = Owner().FindBelow<Camera>();
    TextureImage& image = *picture_->Find<TextureImage>();
    image.texture = camera ? camera->target : nullptr;
    image.SetEnabled(bool(image.texture));
}

void SecondaryCameraDebug::OnDisabled() {
    if (picture_) picture_->Parent()->Parent()->Destroy();
}
