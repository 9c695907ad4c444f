// Shows a button next to each thing in the place that the player can change. Put it on a view, or
// on a node below one, together with a SpatialPointProjectionArea:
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
    // "InvokeRefreshAllButtons" adds missing buttons.
    void Actions(ActionList& a) override;

    Event<> RefreshAllButtonsInvoked;
    ::CustomizableType CustomizableType = ::CustomizableType::Primary;  // for things of this type
    bool Stationary = false;  // buttons stay where they were first placed
};

// Manages the buttons of one area while it's enabled.
class CustomizableButtonAreaController {
public:
    CustomizableButtonAreaController(CustomizableButtonArea& area,
                                     ISpatialPointProjectionAreaController& projection,
                                     ICustomizableButtonPool& buttonPool,
                                     const ICustomizableButtonVisibilityHandler& visibility);
    void ReturnAllButtons();

private:
    struct PlacedButton {
        CustomizableButton& button;
        bool isPositioned = false;
    };
    void AddMissingButtons();
    void Add(const SpatialPoint& point);
    ICustomizableVisualizer* FindVisualizer(const SpatialPoint& point) const;
    void Move(const SpatialPoint& point, Vector3 place);
    void Remove(const SpatialPoint& point);

    CustomizableButtonArea& area_;
    ISpatialPointProjectionAreaController& projection_;
    ICustomizableButtonPool& buttonPool_;
    const ICustomizableButtonVisibilityHandler& visibility_;
    std::map<const SpatialPoint*, PlacedButton> buttons_;
    const Connection pointAdded_, pointRemoved_, pointMoved_, refreshed_;
};

// Areas only have buttons while they're enabled. Otherwise the buttons would be destroyed along
// with the area's node, instead of returning to their pool.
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
