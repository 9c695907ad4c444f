#include "ViewLayer.h"

#include "ViewMarkers.h"
#include "engine/canvas/canvas.h"
#include "engine/draw/cameras/camera.h"

ViewLayer::ViewLayer(std::unique_ptr<IViewCamera> camera, IView& view)
    : camera_(std::move(camera)),
      view_(view),
      canvas_(view.Root().Find<Canvas>()),
      takesTouches_(canvas_->touch) {
    BindCanvas();
}

// Puts the canvas close to the far end of what the camera sees. SetCamera fits the canvas to the
// camera immediately, so all positions are right before anything moves.
void ViewLayer::BindCanvas() {
    Camera* const camera = camera_->VellumCamera();
    if (!canvas_ || !camera) return;
    canvas_->distance = camera->far - 1;
    canvas_->SetCamera(*camera);
}

bool ViewLayer::InputEnabled() const { return canvas_ && canvas_->touch; }

void ViewLayer::SetInputEnabled(bool enabled) {
    if (canvas_) canvas_->touch = enabled && takesTouches_;
}

// Turns touches back on, because the view may be shown again later.
void ViewLayer::Destroy() {
    ViewLayer::SetInputEnabled(true);
    camera_->Destroy();
}

bool ViewLayer::BlocksInput() const { return view_ && !view_->Root().Find<DisableViewBlocking>(); }
