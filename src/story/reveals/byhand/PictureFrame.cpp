#include "PictureFrame.h"

#include "engine/canvas/canvas.h"
#include "engine/draw/cameras/camera.h"
#include "engine/node/node.h"
#include "engine/node/rectangle.h"
#include "story/cameras/ILocationCamera.h"

void PictureFrame::TakenBy(ILocationCamera& camera) {
    const Camera* const taking = camera.TryGetCamera();
    if (!taking) return;
    constexpr float distance = 5;
    low_ = taking->ViewportToWorld({0, 0, distance});
    high_ = taking->ViewportToWorld({1, 1, distance});
    camera_ = &camera;
    screen_ = screenSize;
}

void PictureFrame::OnUpdate() {
    if (!camera_ || screen_ == screenSize) return;
    screen_ = screenSize;
    Placement place;
    place.anchorLow = Vector2(camera_->WorldToViewportPoint(low_));
    place.anchorHigh = Vector2(camera_->WorldToViewportPoint(high_));
    Owner().GetRectangle().Write(place);
}

Rect PictureFrame::Seen() const {
    const Placement& place = Owner().GetRectangle().Written();
    const Vector2 low = place.anchorLow, size = place.anchorHigh - low;
    return Rect{-low.x / size.x, -low.y / size.y, 1 / size.x, 1 / size.y}.Common({0, 0, 1, 1});
}

Vector2 PictureFrame::Size() const { return Owner().GetRectangle().Size(); }

Vector2 PictureFrame::PlaceAt(Vector2 screen) const {
    return PlaceFromScreen(Owner(), screen) - Owner().GetRectangle().Local().Middle();
}

Vector2 PictureFrame::PartAt(Vector2 screen) const {
    const Vector2 place = PlaceAt(screen), size = Size();
    return {place.x / size.x + 0.5f, place.y / size.y + 0.5f};
}

Vector2 PictureFrame::ScreenAt(Vector2 part) const {
    const Canvas* const canvas = FindTopCanvas(Owner());
    const Camera* const camera = canvas ? canvas->GetCamera() : nullptr;
    const Rect area = Owner().GetRectangle().Local();
    const Vector2 place = area.Low() + part * area.Size();
    return camera ? Vector2(camera->WorldToScreen(Owner().WorldMatrix()(place))) : place;
}
