#include "camera.h"

#include "texture.h"

Vector2 screenSize{1080, 1920};

View Camera::Look() const {
    const Vector2 whole =
        target ? Vector2(float(target->Width()), float(target->Height())) : screenSize;
    const Rect pixels{part.x * whole.x, part.y * whole.y, part.width * whole.x,
                      part.height * whole.y};
    const float widthToHeight = pixels.width / pixels.height;
    const Projection projection =
        ownProjection ? *ownProjection
        : perspective ? Projection::Perspective(fieldOfView, widthToHeight, near, far)
                      : Projection::Flat(height * widthToHeight, height, near, far);
    return {place_, projection, pixels};
}

Vector3 Camera::WorldToViewport(Vector3 place) const {
    const View view = Look();
    const Vector3 p = view.WorldToScreen(place);
    const Rect& pixels = view.Pixels();
    return {(p.x - pixels.x) / pixels.width, (p.y - pixels.y) / pixels.height, p.z};
}

Vector3 Camera::ViewportToWorld(Vector3 p) const {
    const View view = Look();
    const Rect& pixels = view.Pixels();
    return view.ScreenToWorld({pixels.x + p.x * pixels.width, pixels.y + p.y * pixels.height, p.z});
}
