// Lenses whose picture is shifted, and angles along either side of the screen.
#pragma once
#include "CameraFOVAxis.h"
#include "engine/draw/view.h"

namespace CameraProjectionCalculator {
inline constexpr float IPHONEX_ASPECT = 2.1653333f;  // where no camera tells its own

// Angles are degrees along the axis, the aspect is width by height.
Projection RecalculatePerspectiveMatrix(float near, float far, float fieldOfView, float aspect,
                                        CameraFOVAxis fovAxis, float shift, float horizontalShift);
float ConvertFieldOfView(CameraFOVAxis oldFovAxis, CameraFOVAxis newFovAxis, float near,
                         float fieldOfView, float aspect);
// Of what is seen at half the distance nearx2.
Vector2 GetSize(float fieldOfView, float aspect, float nearx2, CameraFOVAxis fovAxis);
}  // namespace CameraProjectionCalculator
