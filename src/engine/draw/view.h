// From the world to the screen and back, as one camera sees it. Places on the screen are pixels
// from its lower left corner; their z is the distance from the camera.
#pragma once
#include "foundation/values/matrix.h"
#include "foundation/values/rect.h"

// From a camera's own coordinates (x right, y up, z away from it) to −1 … 1 on each axis, after
// division by the fourth row.
struct Projection {
    float rows[4][4] = {{1, 0, 0, 0}, {0, 1, 0, 0}, {0, 0, 1, 0}, {0, 0, 0, 1}};

    static Projection Flat(float width, float height, float near, float far);
    // The field of view is the whole angle from bottom to top, in degrees.
    static Projection Perspective(float fieldOfView, float widthToHeight, float near, float far);

    // First the matrix.
    friend Projection operator*(const Projection& projection, const Matrix& matrix);
};

struct Ray {
    Vector3 origin, direction;
};

// How the coordinates of something flat fall on the screen's pixels.
struct PixelGrid {
    Vector2 origin;       // where their zero lies
    float perUnit = 1;    // pixels for each unit
    bool upright = true;  // not turned, sheared or mirrored: edges can be laid on whole pixels
};

class View {
public:
    View() = default;
    // The pixels are the part of the target that is drawn into.
    View(const Matrix& camera, const Projection& projection, const Rect& pixels);
    // Fills a target with this part of the screen. Pixels stay pixels.
    View PartOf(const Rect& pixels) const;
    // All of it, stretched onto these pixels.
    View On(const Rect& pixels) const;
    // What is seen in a mirror: all on this side of it, and nothing behind.
    View Mirrored(Vector3 normal, Vector3 onMirror) const;
    bool IsMirrored() const { return Dot(Cross(camera_.x, camera_.y), camera_.z) < 0; }

    Vector3 WorldToScreen(Vector3 place) const;
    Vector3 ScreenToWorld(Vector3 place) const;
    Ray ScreenToRay(Vector2 place) const;

    PixelGrid GridOf(const Matrix& place) const;
    float Distance(Vector3 place) const { return toCamera_(place).z; }
    // In perspective, or with units smaller than half a pixel: things may be drawn far below their
    // size.
    bool SeesFromAfar() const;
    const Rect& Pixels() const { return pixels_; }
    Vector3 Eye() const { return camera_.origin; }
    const Projection& FromWorld() const { return fromWorld_; }

private:
    Matrix camera_, toCamera_;
    Projection projection_, fromWorld_;
    Rect pixels_{0, 0, 1, 1};
};
