#include "Canvas3dWidget.h"

#include "engine/canvas/image.h"
#include "engine/draw/cameras/camera.h"
#include "engine/draw/texture.h"
#include "engine/node/rectangle.h"
#include "story/cameras/RenderLayers.h"

#include <cmath>

Canvas3dWidget::Canvas3dWidget() : renderLayer_(RenderLayers::StageWidget) {}

void Canvas3dWidget::Members(MemberList& m) {
    m("objectsToRender", objectsToRender_);
    m("renderTextureSize", renderTextureSize_, "Pixels across");
    m("renderLayer", renderLayer_);
}

// Sets the layers every frame, because a view gives everything in it another layer when it's shown.
void Canvas3dWidget::OnEndOfFrame() {
    if (!renderTexture_ || !renderCamera_ || renderCamera_->target != renderTexture_) SetUp();
    AssignLayers();
}

void Canvas3dWidget::SetUp() {
    CleanUp();
    rawImage_ = Owner().Find<TextureImage>();
    const Vector2 size = Owner().GetRectangle().Size();
    if (!rawImage_ || size.x <= 0 || size.y <= 0) return;
    const int height = int(std::ceil(size.y / size.x * float(renderTextureSize_)));
    renderTexture_ =
        std::make_shared<Target>(renderTextureSize_, height, TargetOptions{.depth = true});

    Node& node = Owner().AddChild(Owner().name + "Camera");
    node.position = {0, 0, -10};
    Camera& camera = node.Add<Camera>();
    camera.height = size.y * Owner().WorldScale().y;
    camera.near = -500;  // objects may be as deep as they're wide
    camera.background = {0, 0, 0, 0};
    camera.order = -100;  // drawn before the canvas that shows the result
    camera.layers = RenderLayers::Mask(renderLayer_ % 32);
    camera.target = renderTexture_;
    camera.SetRootNode(Owner());
    renderCamera_ = camera;
    rawImage_->texture = renderTexture_;
}

void Canvas3dWidget::AssignLayers() {
    for (const Ref<Node>& object : objectsToRender_)
        if (object && &*object != &Owner()) object->SetLayerRecursively(renderLayer_);
}

void Canvas3dWidget::CleanUp() {
    if (rawImage_) rawImage_->texture = nullptr;
    if (renderCamera_) renderCamera_->Owner().Destroy();
    renderCamera_ = {};
    renderTexture_ = nullptr;
}
