#include "PictureFrame.h"

#include "engine/canvas/canvas.h"
#include "engine/draw/cameras/camera.h"
#include "engine/node/node.h"
#include "engine/node/rectangle.h"
#include "story/cameras/ILocationCamera.h"

void PictureFrame::OnPictureTaken(ILocationCamera& camera) {
    const Camera* const taking = camera.TryGetCamera();
    if (!taking) return;
    constexpr float distance = 5;
    lowCorner_ = taking->ViewportToWorld({0, 0, distance});
    highCorner_ = taking->ViewportToWorld({1, 1, distance});
    camera_ = &camera;
    lastScreenSize_ = screenSize;
}

void PictureFrame::OnUpdate() {
    if (!camera_ || lastScreenSize_ == screenSize) return;
    lastScreenSize_ = screenSize;
    Placement place;
    place.anchorLow = Vector2(camera_->WorldToViewportPoint(lowCorner_));
    place.anchorHigh = Vector2(camera_->WorldToViewportPoint(highCorner_));
    Owner().GetRectangle().Write(place);
}

Rect PictureFrame::Seen() const {
    const Placement& place = Owner().GetRectangle().GetPlacement();
    const Vector2 low = place.anchorLow, size = place.anchorHigh - low;
    return Rect{-low.x / size.x, -low.y / size.y, 1 / size.x, 1 / size.y}.Intersection(
        {0, 0, 1, 1});
}

Vector2 PictureFrame::Size() const { return Owner().GetRectangle().Size(); }

Vector2 PictureFrame::ScreenToLocal(Vector2 screen) const {
    return ScreenToNode(Owner(), screen) - Owner().GetRectangle().Local().Middle();
}

Vector2 PictureFrame::ScreenToPicture(Vector2 screen) const {
    const Vector2 place = ScreenToLocal(screen), size = Size();
    return {place.x / size.x + 0.5f, place.y / size.y + 0.5f};
}

Vector2 PictureFrame::PictureToScreen(Vector2 part) const {
    const Canvas* const canvas = FindTopCanvas(Owner());
    const Camera* const camera = canvas ? canvas->GetCamera() : nullptr;
    const Rect area = Owner().GetRectangle().Local();
    const Vector2 place = area.Low() + part * area.Size();
    return camera ? Vector2(camera->WorldToScreen(Owner().WorldMatrix()(place))) : place;
}
