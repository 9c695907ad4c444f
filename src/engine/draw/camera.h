// A camera: what it sees, where on the screen or on which texture it shows it, and when it is its
// turn.
#pragma once
#include "foundation/values/colour.h"
#include "view.h"

#include <cstdint>
#include <optional>

class Target;

enum class CameraClear { Colour, DepthOnly, Nothing };

class Camera {
public:
    int order = 0;  // lower ones draw first
    std::uint32_t layers = ~0u;
    bool perspective = false;
    float height = 1920;     // of what a flat camera sees, in units of the world
    float fieldOfView = 60;  // from bottom to top, in degrees
    float near = 0.1f, far = 1000;
    std::optional<Projection> ownProjection;
    Rect part{0, 0, 1, 1};  // of the screen
    CameraClear clear = CameraClear::Colour;
    Colour background{0, 0, 0, 1};
    Target* target = nullptr;  // none is the window

    const Matrix& Place() const { return place_; }
    void SetPlace(const Matrix& place) { place_ = place; }

    // Places on the screen are pixels from the lower left corner, those on the viewport go from 0
    // to 1. Their z is the distance from the camera.
    View Look() const;
    Vector3 WorldToScreen(Vector3 place) const { return Look().WorldToScreen(place); }
    Vector3 ScreenToWorld(Vector3 place) const { return Look().ScreenToWorld(place); }
    Vector3 WorldToViewport(Vector3 place) const;
    Vector3 ViewportToWorld(Vector3 place) const;
    Ray ScreenToRay(Vector2 place) const { return Look().ScreenToRay(place); }

private:
    Matrix place_;
};

// The size of the window in pixels, in both back ends.
extern Vector2 screenSize;
