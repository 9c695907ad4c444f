#include "ScreenFill.h"

#include "engine/draw/cameras/camera.h"
#include "engine/draw/cameras/visible.h"
#include "engine/draw/picture.h"
#include "engine/node/node_tree.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/time/clock.h"
#include "ui/toolkit/input/UICamera.h"

#include <algorithm>

class FrontFillQuad : public Component, public IVisible {
public:
    Colour colour;
    void Draw(DrawList& list) override { DrawFill(list, {-1, -1, 2, 2}, colour); }
};

namespace {
constexpr int fillLayer = 31, aboveAllViews = 33;
constexpr float longestFrame = 0.033f;  // a slow frame mustn't skip the fade

FrontFillQuad& MakeFill() {
    Node& object = NodeTree::Current().PersistentScene().AddChild("FadeObject");
    Camera& camera = object.AddChild("FadeCamera").Add<Camera>();
    camera.order = aboveAllViews;
    camera.layers = 1u << fillLayer;
    camera.clear = Clear::Depth;
    camera.height = 2;
    camera.near = 0.5f;
    camera.far = 1.5f;
    camera.SetRootNode(object);
    Node& quad = object.AddChild("quad");
    quad.position.z = 1;
    object.SetLayerRecursively(fillLayer);
    return quad.Add<FrontFillQuad>();
}
}  // namespace

ScreenFill::~ScreenFill() {
    if (quad_) quad_->Owner().Parent()->Destroy();
}

void ScreenFill::SetFrontFill(float alpha) {
    color_.a = alpha;
    if (alpha > 0) {
        if (!quad_) quad_ = MakeFill();
        quad_->colour = color_;
        AdjustFadeQuad();
    }
    if (quad_) quad_->Owner().Parent()->SetActive(alpha > 0 || !hasViews_());
}

void ScreenFill::AdjustFadeQuad() {
    if (quad_) quad_->Owner().scale.x = std::max(Aspect(screenSize), 1.0f);
}

// A hidden fill stays hidden. The next fade has this colour.
void ScreenFill::SetFrontFillColor(const Colour& color) {
    color_ = color.WithAlpha(color_.a);
    if (IsVisible()) SetFrontFill(color_.a);
}

bool ScreenFill::IsVisible() const { return quad_ && quad_->Owner().Active(); }

Routine ScreenFill::FadeCameraFrontFill(float target, float duration, int pauseFrames) {
    co_yield FiberHelper::WaitForFrames(pauseFrames);
    if (duration <= 0) duration = defaultFadeDuration;
    UICamera::DisableInput();
    co_yield OnExit([] { UICamera::EnableInput(); });
    const float from = IsVisible() ? FrontFill() : 0;
    for (float timer = 0; timer < duration; timer += std::min(frameClock.step, longestFrame)) {
        SetFrontFill(from + (target - from) * std::clamp(timer / duration, 0.0f, 1.0f));
        co_yield NextStep;
    }
    SetFrontFill(target);
}
