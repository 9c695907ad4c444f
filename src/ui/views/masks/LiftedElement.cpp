#include "LiftedElement.h"

#include "TutorialHighlightElement.h"
#include "engine/canvas/canvas.h"
#include "engine/draw/cameras/camera.h"
#include "engine/node/node_tree.h"

#include <utility>

namespace {
// Each view has a place of its own, so the element is seen from where its view's camera stands.
// Views that come and go move all others, and give them another order.
struct LiftingCamera : Component {
    Ref<Node> element, veil;

    void OnEndOfFrame() override { Follow(); }

    void Follow() {
        Camera& camera = *Owner().Find<Camera>();
        const Camera *const from = CameraOf(element), *const before = CameraOf(veil);
        camera.layers = from && before ? ~(1u << tutorialHighlightsLayer) : 0;
        if (!camera.layers) return;
        Owner().SetWorldPosition(from->Owner().WorldPosition());
        Owner().SetWorldTurn(from->Owner().WorldTurn());
        camera.height = from->height;
        camera.near = from->near;
        camera.far = from->far;
        // Of equals, the one that came later draws later.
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
    : camera_(NodeTree::Current().KeptScene().AddChild("Lifted")) {
    Camera& camera = camera_->Add<Camera>();
    camera.SeeOnlyBelow(element);
    camera.clear = Clear::Depth;
    auto& lifting = camera_->Add<LiftingCamera>();
    lifting.element = element;
    lifting.veil = veil;
    lifting.Follow();
}

LiftedElement::LiftedElement(LiftedElement&& other) noexcept
    : camera_(std::exchange(other.camera_, {})) {}

LiftedElement& LiftedElement::operator=(LiftedElement&& other) noexcept {
    std::swap(camera_, other.camera_);
    return *this;
}

void LiftedElement::PutBack() {
    if (camera_) camera_->Destroy();
    camera_ = {};
}
