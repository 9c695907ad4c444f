#include "CameraFactory.h"

#include "engine/draw/cameras/camera.h"
#include "engine/node/node_tree.h"
#include "story/cameras/rig/HandHeldJitter.h"
#include "story/cameras/rig/LookAtTransform.h"
#include "ui/views/stack/BaseViewCamera.h"

static Camera& AddCamera(Node& node) {
    Camera& camera = node.Add<Camera>();
    camera.perspective = true;
    camera.order = CameraFactory::drawOrder;
    camera.near = 0.3f;
    camera.far = 100;
    camera.background = {147 / 255.0f, 183 / 255.0f, 238 / 255.0f, 1};
    camera.clear = Clear::Depth;
    camera.seesFog = true;
    return camera;
}

Node& CameraFactory::CreateCamera() {
    Node& root = NodeTree::Current().PersistentScene().AddChild("MainCameraRoot");
    root.Add<LookAtTransform>().SetEnabled(false);  // until it has a target
    Node& camera = root.AddChild("MainCamera");
    AddCamera(camera);
    if (use_ == For::Window) camera.Add<BaseViewCamera>();
    camera.Add<HandHeldJitter>().SetEnabled(false);
    CameraCreated.Raise(root);
    return root;
}
