// Shows a button beside each thing in the place that the player may change. It stands on a view, or
// below one, together with a SpatialPointProjectionArea:
//
//   Tags: { SpatialPointProjectionArea: {}, CustomizableButtonArea: {} }
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/events/event.h"
#include "foundation/values/vector.h"
#include "story/customization/core/ICustomizableVisualizer.h"

#include <map>

class CustomizableButton;
class SpatialPoint;
struct ICustomizableButtonPool;
struct ICustomizableButtonPoolRegistry;
struct ICustomizableButtonVisibilityHandler;
struct ICustomizableButtonVisibilityRegistry;
struct ISpatialPointProjectionAreaController;
struct ISpatialPointProjectionAreaHandler;

class CustomizableButtonArea final : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    // "InvokeRefreshAllButtons" brings those that were missing.
    void Actions(ActionList& a) override;

    Event<> RefreshAllButtonsInvoked;
    ::CustomizableType CustomizableType = ::CustomizableType::Primary;  // what it shows
    bool Stationary = false;  // a button stays where it was first put
};

// For one area, while that is shown.
class CustomizableButtonAreaController {
public:
    CustomizableButtonAreaController(CustomizableButtonArea& area,
                                     ISpatialPointProjectionAreaController& projection,
                                     ICustomizableButtonPool& buttonPool,
                                     const ICustomizableButtonVisibilityHandler& visibility);
    void GiveBackAll();

private:
    struct Placed {
        CustomizableButton& button;
        bool hasPlace = false;
    };
    void AddMissing();
    void Add(const SpatialPoint& point);
    ICustomizableVisualizer* FindWhatToShow(const SpatialPoint& point) const;
    void Move(const SpatialPoint& point, Vector3 place);
    void Remove(const SpatialPoint& point);

    CustomizableButtonArea& area_;
    ISpatialPointProjectionAreaController& projection_;
    ICustomizableButtonPool& buttonPool_;
    const ICustomizableButtonVisibilityHandler& visibility_;
    std::map<const SpatialPoint*, Placed> buttons_;
    const Connection pointAdded_, pointRemoved_, pointMoved_, refreshed_;
};

// A node that is destroyed takes all below it along. So areas have buttons only while they are
// switched on, and those go back to their pool in time.
class CustomizableButtonAreaHandler : ComponentLifecycleHandler<CustomizableButtonArea> {
public:
    CustomizableButtonAreaHandler(ISpatialPointProjectionAreaHandler& projectionAreaHandler,
                                  ICustomizableButtonPoolRegistry& buttonPool,
                                  const ICustomizableButtonVisibilityRegistry& visibility)
        : ComponentLifecycleHandler(InitializationTiming::EnableDisable),
          projectionAreaHandler_(projectionAreaHandler),
          buttonPool_(buttonPool),
          visibility_(visibility) {}

private:
    void InitializeComponent(CustomizableButtonArea& area) override;
    void TeardownComponent(CustomizableButtonArea& area) override;

    ISpatialPointProjectionAreaHandler& projectionAreaHandler_;
    ICustomizableButtonPoolRegistry& buttonPool_;
    const ICustomizableButtonVisibilityRegistry& visibility_;
    std::map<const CustomizableButtonArea*, CustomizableButtonAreaController> controllers_;
};
