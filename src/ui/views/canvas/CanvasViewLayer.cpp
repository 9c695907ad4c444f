/*
 * Gives a canvas view its own camera and decides when it gets touches. The creator accepts or
 * refuses a view and builds the layer together with its camera. The layer combines its own switch,
 * the shared input controller and the count of its running animations, and works out the result
 * anew whenever one of them changes.
 */
#include "CanvasViewLayer.h"

#include "ICanvasViewAnimation.h"
#include "IInputController.h"
#include "engine/canvas/canvas.h"
#include "engine/draw/cameras/camera.h"
#include "engine/node/node_tree.h"
#include "ui/toolkit/views/IUIView.h"

// ---------------------------------------------------------------- the camera
CanvasViewCamera::CanvasViewCamera(Node& sees, float orthographicSize, float viewDistance)
    : camera_(NodeTree::Current().PersistentScene().AddChild("Camera").Add<Camera>()) {
    camera_->SetRootNode(sees);
    camera_->height = 2 * orthographicSize;
    camera_->far = viewDistance;
    camera_->clear = Clear::Depth;
}

void CanvasViewCamera::Destroy() {
    if (camera_) camera_->Owner().Destroy();
}

// ---------------------------------------------------------------- the layer
CanvasViewLayer::CanvasViewLayer(std::unique_ptr<IViewCamera> camera, IView& view,
                                 ICanvasViewAnimation& canvasViewAnimation,
                                 IInputController& inputController)
    : ViewLayer(std::move(camera), view),
      canvasViewAnimation_(canvasViewAnimation),
      inputController_(inputController),
      inputEnabledChanged_(inputController.InputEnabledChanged.Connect([this] { UpdateInput(); })) {
    // The event only tells of later changes, so the state at creation is read here.
    UpdateInput();
}

void CanvasViewLayer::SetInputEnabled(bool enabled) {
    inputEnabled_ = enabled;
    UpdateInput();
}

void CanvasViewLayer::UpdateInput() {
    ViewLayer::SetInputEnabled(inputEnabled_ && inputController_.InputEnabled() && !animations_);
}

void CanvasViewLayer::CountAnimation(int change) {
    animations_ += change;
    UpdateInput();
}

Routine CanvasViewLayer::Animate(std::shared_ptr<CanvasViewLayer> layer, Routine animation) {
    layer->CountAnimation(1);
    // The routine holds the layer, so the count can still be lowered after others have let go of
    // it. If closing starts during opening, the count goes 1, 2, 1, 0, and touches return at 0 at
    // the earliest.
    co_yield OnExit([layer] { layer->CountAnimation(-1); });
    co_yield std::move(animation);
}

Routine CanvasViewLayer::AnimateIn() {
    return Animate(shared_from_this(), canvasViewAnimation_.AnimateIn(GetView()));
}

Routine CanvasViewLayer::AnimateOut() {
    return Animate(shared_from_this(), canvasViewAnimation_.AnimateOut(GetView()));
}

void CanvasViewLayer::Destroy() {
    // Stops listening first, so that a later event of the controller doesn't reach a destroyed
    // layer.
    inputEnabledChanged_ = {};
    ViewLayer::Destroy();
}

std::shared_ptr<IViewLayer> CanvasViewLayerCreator::TryCreateFromSupportedView(IView& view) {
    if (!view.Root().Find<Canvas>() || dynamic_cast<IUIView*>(&view)) return nullptr;
    return std::make_shared<CanvasViewLayer>(
        std::make_unique<CanvasViewCamera>(view.Root(), orthographicSize, viewDistance), view,
        canvasViewAnimation_, inputController_);
}
