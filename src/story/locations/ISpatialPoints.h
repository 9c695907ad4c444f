// Points in places, and where they are in front of a view: so buttons stay beside what they choose.
#pragma once
#include "foundation/events/event.h"
#include "foundation/values/vector.h"

#include <vector>

class SpatialPoint;
class SpatialPointProjectionArea;

struct ISpatialPointController {
    virtual ~ISpatialPointController() = default;
    Event<SpatialPoint&> PointAdded, PointRemoved;
    // Those that are switched on, in the order in which they were.
    virtual const std::vector<SpatialPoint*>& Points() const = 0;
};

// For one area of a view.
struct ISpatialPointProjectionAreaController {
    virtual ~ISpatialPointProjectionAreaController() = default;
    Event<SpatialPoint&> PointAdded, PointRemoved;
    // In the area's own coordinates; z is 1 in front of the camera and -1 behind it. Told once for
    // each new point, and then when it has moved on the screen.
    Event<SpatialPoint&, Vector3> PointMoved;
    virtual const std::vector<SpatialPoint*>& Points() const = 0;
    virtual void RefreshAll() = 0;  // tells of all points anew
};

struct ISpatialPointProjectionAreaHandler {
    virtual ~ISpatialPointProjectionAreaHandler() = default;
    // None for an area that isn't there.
    virtual ISpatialPointProjectionAreaController* GetController(
        const SpatialPointProjectionArea& projectionArea) const = 0;
};
