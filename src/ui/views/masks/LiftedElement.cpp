#include "LiftedElement.h"

#include "TutorialHighlightElement.h"
#include "engine/canvas/canvas.h"
#include "engine/draw/cameras/camera.h"
#include "engine/node/node_tree.h"

#include <utility>

namespace {
// Draws the element again in front of the veil. Each view has its own position in the world, so
// this camera follows the one that shows the element. It does so in every frame, because views get
// new positions and a new order when others open or close.
struct LiftingCamera : Component {
    Ref<Node> element, veil;

    void OnEndOfFrame() override { CopyCamera(); }

    void CopyCamera() {
        Camera& camera = *Owner().Find<Camera>();
        const Camera *const from = CameraOf(element), *const before = CameraOf(veil);
        camera.layers = from && before ? ~(1u << tutorialHighlightsLayer) : 0;
        if (!camera.layers) return;
        Owner().SetWorldPosition(from->Owner().WorldPosition());
        Owner().SetWorldRotation(from->Owner().WorldRotation());
        camera.height = from->height;
        camera.near = from->near;
        camera.far = from->far;
        // With the same order and place, the camera that was added later is drawn later.
        camera.order = before->order;
        camera.placeAmongEquals = before->placeAmongEquals;
    }

    static const Camera* CameraOf(const Ref<Node>& node) {
        const Canvas* const canvas = node ? FindTopCanvas(*node) : nullptr;
        return canvas ? canvas->GetCamera() : nullptr;
    }
};
}  // namespace

LiftedElement::LiftedElement(Node& element, Node& veil)
    : camera_(NodeTree::Current().PersistentScene().AddChild("Lifted")) {
    Camera& camera = camera_->Add<Camera>();
    camera.SetRootNode(element);
    camera.clear = Clear::Depth;
    auto& lifting = camera_->Add<LiftingCamera>();
    lifting.element = element;
    lifting.veil = veil;
    lifting.CopyCamera();
}

LiftedElement::LiftedElement(LiftedElement&& other) noexcept
    : camera_(std::exchange(other.camera_, {})) {}

LiftedElement& LiftedElement::operator=(LiftedElement&& other) noexcept {
    std::swap(camera_, other.camera_);
    return *this;
}

void LiftedElement::Restore() {
    if (camera_) camera_->Destroy();
    camera_ = {};
}
