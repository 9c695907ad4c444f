// Points in places, and their positions on views, so that buttons stay next to the things they
// belong to.
#pragma once
#include "foundation/events/event.h"
#include "foundation/values/vector.h"

#include <vector>

class SpatialPoint;
class SpatialPointProjectionArea;

struct ISpatialPointController {
    virtual ~ISpatialPointController() = default;
    Event<SpatialPoint&> PointAdded, PointRemoved;
    // The active points, in the order in which they became active.
    virtual const std::vector<SpatialPoint*>& Points() const = 0;
};

// Projects the points onto one area of a view, and reports when they move there.
struct ISpatialPointProjectionAreaController {
    virtual ~ISpatialPointProjectionAreaController() = default;
    Event<SpatialPoint&> PointAdded, PointRemoved;
    // The position is in the area's own coordinates; z is 1 in front of the camera and -1 behind
    // it. Raised once for each new point, and then whenever it has moved on the screen.
    Event<SpatialPoint&, Vector3> PointMoved;
    virtual const std::vector<SpatialPoint*>& Points() const = 0;
    virtual void RefreshAll() = 0;  // raises PointMoved for all points again
};

struct ISpatialPointProjectionAreaHandler {
    virtual ~ISpatialPointProjectionAreaHandler() = default;
    // Null if the area hasn't been created yet or isn't on a view.
    virtual ISpatialPointProjectionAreaController* GetController(
        const SpatialPointProjectionArea& projectionArea) const = 0;
};
