#include "shown_template.h"

#include "engine/canvas/canvas.h"
#include "engine/draw/cameras/camera.h"
#include "engine/node/node_tree.h"
#include "engine/node/templates.h"

// Makes a close button work if nothing else handles it.
struct FallbackCloseAction : Component {
    void Actions(ActionList& a) override {
        a("Close", [this] { Owner().Scene().Destroy(); });
    }
};

Node* ShowTemplate(const std::string& path) {
    if (!Templates::Current().FindOriginal(path)) return nullptr;
    const auto others = Camera::AllInOrder();
    Node& scene = NodeTree::Current().AddScene(path);
    Camera& camera = scene.AddChild("Camera").Add<Camera>();
    camera.SetRootNode(scene);
    if (!others.empty()) {
        camera.order = others.back()->order + 1;
        camera.clear = Clear::Depth;
    }
    Node& canvas = scene.AddChild("Canvas");
    canvas.AddRectangle();
    canvas.Add<Canvas>().SetCamera(camera);
    canvas.Add<FallbackCloseAction>();
    return Templates::Current().Copy(path, canvas);
}
