#include "CameraProjectionCalculator.h"

#include <cmath>
#include <numbers>

static constexpr float degreesToHalfRadians = std::numbers::pi_v<float> / 360;

// Our cameras look along +z, so the third column, which shifts the picture, is multiplied by a
// positive depth.
Projection CameraProjectionCalculator::RecalculatePerspectiveMatrix(float near, float far,
                                                                    float fieldOfView, float aspect,
                                                                    CameraFOVAxis fovAxis,
                                                                    float shift,
                                                                    float horizontalShift) {
    const Vector2 size = GetSize(fieldOfView, aspect, 2 * near, fovAxis);
    const float up = fovAxis == CameraFOVAxis::Vertical ? shift : aspect * shift;
    const float depth = far - near;
    return {{{2 * near / size.x, 0, -horizontalShift, 0},
             {0, 2 * near / size.y, -up, 0},
             {0, 0, (far + near) / depth, -2 * far * near / depth},
             {0, 0, 1, 0}}};
}

float CameraProjectionCalculator::ConvertFieldOfView(CameraFOVAxis oldFovAxis,
                                                     CameraFOVAxis newFovAxis, float near,
                                                     float fieldOfView, float aspect) {
    if (oldFovAxis == newFovAxis) return fieldOfView;
    const Vector2 size = GetSize(fieldOfView, aspect, 2 * near, oldFovAxis);
    const float along = newFovAxis == CameraFOVAxis::Vertical ? size.y : size.x;
    return atanf(along / (2 * near)) / degreesToHalfRadians;
}

Vector2 CameraProjectionCalculator::GetSize(float fieldOfView, float aspect, float nearx2,
                                            CameraFOVAxis fovAxis) {
    const float along = tanf(fieldOfView * degreesToHalfRadians) * nearx2;
    return fovAxis == CameraFOVAxis::Vertical ? Vector2{along * aspect, along}
                                              : Vector2{along, along / aspect};
}
