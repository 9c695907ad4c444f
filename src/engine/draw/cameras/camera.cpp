#include "camera.h"

#include "engine/draw/material.h"
#include "engine/draw/quality.h"
#include "engine/draw/texture.h"
#include "engine/node/guard.h"
#include "engine/node/node_tree.h"
#include "visible_list.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

static std::vector<Camera*> camerasInOrder;
static bool isCollecting = false;

Camera::Camera() = default;
Camera::~Camera() = default;

void Camera::Members(MemberList& m) {
    m("order", order);
    m("layers", layers);
    m("perspective", perspective);
    m("height", height);
    m("fieldOfView", fieldOfView);
    m("near", near);
    m("far", far);
    m("clear", clear);
    m("background", background);
}

void Camera::OnEnabled() { camerasInOrder.push_back(this); }
void Camera::OnDisabled() { std::erase(camerasInOrder, this); }

std::vector<Camera*> Camera::AllInOrder() {
    std::vector<Camera*> all = camerasInOrder;
    std::ranges::stable_sort(all, {}, [](const Camera* camera) {
        return std::pair(camera->order, camera->placeAmongEquals);
    });
    return all;
}

void Camera::SetRootNode(Node& node) { top_ = node; }
Node* Camera::RootNode() const { return top_ ? top_->Get() : &NodeTree::Current().Root(); }

// In whole pixels, and at least one, because a minimised window has none.
Rect Camera::Pixels() const {
    const Vector2 whole =
        target ? Vector2(float(target->Width()), float(target->Height())) : screenSize;
    const float left = roundf(part.x * whole.x), low = roundf(part.y * whole.y);
    return {left, low, std::max(roundf(part.High().x * whole.x) - left, 1.0f),
            std::max(roundf(part.High().y * whole.y) - low, 1.0f)};
}

View Camera::GetView() const {
    const Rect pixels = Pixels();
    const float widthToHeight = Aspect(pixels.Size());
    const Projection projection =
        ownProjection ? *ownProjection
        : perspective ? Projection::Perspective(fieldOfView, widthToHeight, near, far)
                      : Projection::Orthographic(height * widthToHeight, height, near, far);
    const Node& node = Owner();
    return {Matrix::From(node.WorldPosition(), node.WorldRotation()), projection, pixels};
}

Vector3 Camera::WorldToViewport(Vector3 place) const {
    const View view = GetView();
    const Vector3 p = view.WorldToScreen(place);
    const Rect& pixels = view.Pixels();
    return {(p.x - pixels.x) / pixels.width, (p.y - pixels.y) / pixels.height, p.z};
}

Vector3 Camera::ViewportToWorld(Vector3 p) const {
    const View view = GetView();
    const Rect& pixels = view.Pixels();
    return view.ScreenToWorld({pixels.x + p.x * pixels.width, pixels.y + p.y * pixels.height, p.z});
}

namespace {
struct CollectingScope {
    CollectingScope() { isCollecting = true; }
    ~CollectingScope() { isCollecting = false; }
};
}  // namespace

void Camera::DrawNow() { Draw(nullptr); }
void Camera::DrawOnto(const Target& picture) { Draw(&picture); }

void Camera::Draw(const Target* picture) {
    if (isCollecting)
        throw std::logic_error("A camera can't draw while another one collects what it sees");
    Guard("AboutToDraw", *this, [this] { AboutToDraw.Raise(*this); });
    NodeTree::Current().LayOut();
    if (Renderer* const renderer = Renderer::Current()) {
        const CollectingScope now;
        if (picture) {
            DrawStretched(*renderer, *picture);
        } else {
            if (!visible_) visible_ = std::make_unique<VisibleList>();
            visible_->Collect(*this);
            renderer->Draw(visible_->Draw(*renderer), target.get(), clear, background);
        }
    }
    Guard("Drawn", *this, [this] { Drawn.Raise(*this); });
}

void Camera::DrawWithOverrides(const Overrides& how, const Target& picture) {
    NodeTree::Current().LayOut();
    Renderer* const renderer = Renderer::Current();
    if (!renderer) return;
    const CollectingScope now;
    VisibleList seen;
    const Rect pixels{0, 0, float(picture.Width()), float(picture.Height())};
    seen.Collect(*this, how.view.StretchedTo(pixels), how.layers, how.without);
    renderer->Draw(seen.Draw(*renderer, how.solidMaterial), &picture, how.clear, how.background);
}

// Uses a list of its own, because the camera's may still be needed at the end of the frame. With
// some settings, edges are smoothed after drawing, as in the window.
void Camera::DrawStretched(Renderer& renderer, const Target& picture) {
    VisibleList seen;
    seen.Collect(*this, layers, {0, 0, float(picture.Width()), float(picture.Height())});
    if (!drawQuality.SmoothsFinishedPictures())
        return renderer.Draw(seen.Draw(renderer), &picture, Clear::Colour, background);
    static const Material smoothEdges("SmoothEdges");
    const TemporaryTarget drawn = TakeTarget(picture.Width(), picture.Height(), {.depth = true});
    renderer.Draw(seen.Draw(renderer), drawn.get(), Clear::Colour, background);
    renderer.Copy(*drawn, picture, &smoothEdges);
}

void DrawCameras() {
    Guard("FrameStarts", "Cameras", [] { Camera::FrameStarts.Raise(); });
    std::vector<Ref<Camera>> cameras;  // a listener may disable or destroy them
    for (Camera* const camera : Camera::AllInOrder()) {
        if (camera->hidesOthers)
            std::erase_if(cameras, [](const Ref<Camera>& hidden) { return !hidden->target; });
        cameras.emplace_back(camera);
    }
    for (const Ref<Camera>& camera : cameras)
        if (camera && camera->Running()) camera->DrawNow();
}
