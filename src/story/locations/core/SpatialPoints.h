// Points in the places of the story, and the areas of a view where buttons follow them.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "engine/node/node.h"
#include "foundation/records/members.h"
#include "story/locations/ISpatialPoints.h"

#include <optional>

class Camera;
struct ILocationCamera;
struct IViewStack;

class SpatialPoint final : public ComponentLifecycleBroadcaster {
public:
    // The name under which the rotation is listed as a member of the component.
    void Members(MemberList& m) override { m("rotation", Rotation); }
    float Rotation = 0;  // degrees: how to turn a button next to the point
};

// Belongs on a view, or below one.
class SpatialPointProjectionArea final : public ComponentLifecycleBroadcaster {
public:
    Event<> LateUpdated;
    // The area projects nothing itself. This event is the beat on which
    // SpatialPointProjectionAreaHandler steps the controllers.
    void OnEndOfFrame() override { LateUpdated.Raise(); }
};

// Collects the points for all areas. It follows enabling and disabling, whereas the handler of the
// areas goes by creation, so points can come and go while the controller of an area stays.
class SpatialPointController final : ComponentLifecycleHandler<SpatialPoint>,
                                     public ISpatialPointController {
public:
    SpatialPointController() : ComponentLifecycleHandler(InitializationTiming::EnableDisable) {}
    // The live list, not a copy. It can change whenever a point is initialized or torn down, so
    // don't keep iterators across calls that may cause that.
    const std::vector<SpatialPoint*>& Points() const override { return points_; }

private:
    void InitializeComponent(SpatialPoint& point) override;
    void TeardownComponent(SpatialPoint& point) override;
    std::vector<SpatialPoint*> points_;
};

// Follows the points for one area. It has no list of its own but passes on Points(), PointAdded
// and PointRemoved from the shared controller, and remembers only the positions it has reported.
// Its connections capture its address, so it must not move.
class SpatialPointProjectionAreaController final : public ISpatialPointProjectionAreaController {
public:
    // Throws if the area isn't on a view.
    SpatialPointProjectionAreaController(SpatialPointProjectionArea& projectionArea,
                                         ILocationCamera& locationCamera,
                                         ISpatialPointController& spatialPointController,
                                         const IViewStack& globalViewStack);

    const std::vector<SpatialPoint*>& Points() const override {
        return spatialPointController_.Points();
    }
    void RefreshAll() override;
    // Raises PointMoved for points that are new to this area or have moved noticeably. The handler
    // calls it once a frame.
    void Step();

private:
    struct Projected {
        // A Ref and not a plain pointer, so that Step can recognize a point that is gone and drop
        // its entry.
        Ref<SpatialPoint> point;
        Vector3 position;  // as last reported
    };
    Camera* FindUiCamera();
    Vector3 Project(Vector3 place, const Camera& uiCamera) const;
    void UpdateProjection(SpatialPoint& point, const Camera& uiCamera);

    SpatialPointProjectionArea& projectionArea_;
    ILocationCamera& locationCamera_;
    ISpatialPointController& spatialPointController_;
    const IViewStack& globalViewStack_;
    std::vector<Projected> projectedPositions_;
    // Empty until FindUiCamera finds a view with a camera. Kept afterwards to save the climb
    // through the parents.
    Ref<Camera> uiCamera_;
    // Declared last, so they are destroyed first and no event reaches a controller whose other
    // members are already gone.
    const Connection pointAdded_, pointRemoved_;
};

// Owns a controller for each area from InitializeComponent to TeardownComponent. A pointer from
// GetController is valid only until the area is torn down, and is null for an unknown area.
class SpatialPointProjectionAreaHandler final
    : ComponentLifecycleHandler<SpatialPointProjectionArea>,
      public ISpatialPointProjectionAreaHandler {
public:
    SpatialPointProjectionAreaHandler(ILocationCamera& locationCamera,
                                      ISpatialPointController& spatialPointController,
                                      const IViewStack& globalViewStack)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          locationCamera_(locationCamera),
          spatialPointController_(spatialPointController),
          globalViewStack_(globalViewStack) {}

    ISpatialPointProjectionAreaController* GetController(
        const SpatialPointProjectionArea& projectionArea) const override;

private:
    struct Area {
        // Serves as the key: entries are found by comparing this address.
        const SpatialPointProjectionArea* area;
        std::unique_ptr<SpatialPointProjectionAreaController> controller;
        Connection lateUpdated;
    };
    void InitializeComponent(SpatialPointProjectionArea& area) override;
    void TeardownComponent(SpatialPointProjectionArea& area) override;
    void StepAll();

    ILocationCamera& locationCamera_;
    ISpatialPointController& spatialPointController_;
    const IViewStack& globalViewStack_;
    std::vector<Area> areas_;
    // The frame of the last step. It starts at -1 so that even a frame with the number 0 counts as
    // new.
    std::int64_t lastFrame_ = -1;
};
