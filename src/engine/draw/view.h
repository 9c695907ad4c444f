// Converts between the world and the screen, as one camera sees them. Places on the screen are
// pixels from its lower left corner; their z is the distance from the camera.
#pragma once
#include "foundation/values/matrix.h"
#include "foundation/values/rect.h"

// Maps a camera's own coordinates (x right, y up, z away from it) to −1 … 1 on each axis, after
// division by the fourth row.
struct Projection {
    float rows[4][4] = {{1, 0, 0, 0}, {0, 1, 0, 0}, {0, 0, 1, 0}, {0, 0, 0, 1}};

    static Projection Orthographic(float width, float height, float near, float far);
    // The field of view is the whole angle from bottom to top, in degrees.
    static Projection Perspective(float fieldOfView, float widthToHeight, float near, float far);

    // Applies the matrix first.
    friend Projection operator*(const Projection& projection, const Matrix& matrix);
};

struct Ray {
    Vector3 origin, direction;
};

// How the coordinates of something flat map to the pixels of the screen.
struct PixelGrid {
    Vector2 origin;  // where their zero is, in pixels
    float pixelsPerUnit = 1;
    bool upright = true;  // not rotated, mirrored or distorted: edges can be aligned with pixels
};

class View {
public:
    View() = default;
    // The pixels are the part of the target that is drawn into.
    View(const Matrix& camera, const Projection& projection, const Rect& pixels);
    // A view that fills a target with this part of the screen, at the same scale.
    View PartOf(const Rect& pixels) const;
    // The same view, stretched to fill these pixels.
    View StretchedTo(const Rect& pixels) const;
    // The view in a mirror. It only shows what is in front of the mirror.
    View Mirrored(Vector3 normal, Vector3 onMirror) const;
    bool IsMirrored() const { return Dot(Cross(camera_.x, camera_.y), camera_.z) < 0; }

    Vector3 WorldToScreen(Vector3 place) const;
    Vector3 ScreenToWorld(Vector3 place) const;
    Ray ScreenToRay(Vector2 place) const;

    PixelGrid GridOf(const Matrix& place) const;
    float Distance(Vector3 place) const { return toCamera_(place).z; }
    // True in perspective, or if a unit is smaller than half a pixel. Things may then be drawn far
    // below their full size.
    bool IsFarView() const;
    const Rect& Pixels() const { return pixels_; }
    Vector3 Eye() const { return camera_.origin; }
    const Projection& FromWorld() const { return fromWorld_; }

private:
    Matrix camera_, toCamera_;
    Projection projection_, fromWorld_;
    Rect pixels_{0, 0, 1, 1};
};
