#include "shown_template.h"

#include "engine/canvas/canvas.h"
#include "engine/draw/camera.h"
#include "engine/node/node_tree.h"
#include "engine/node/templates.h"

Node* ShowTemplate(const std::string& path) {
    if (!Templates::Current().Original(path)) return nullptr;
    const auto others = Camera::AllInOrder();
    Node& scene = NodeTree::Current().AddScene(path);
    Camera& camera = scene.AddChild("Camera").Add<Camera>();
    camera.only = scene;
    if (!others.empty()) {
        camera.order = others.back()->order + 1;
        camera.clear = Clear::Depth;
    }
    Node& canvas = scene.AddChild("Canvas");
    canvas.AddRectangle();
    canvas.Add<Canvas>().SetCamera(camera);
    return Templates::Current().Copy(path, canvas);
}
