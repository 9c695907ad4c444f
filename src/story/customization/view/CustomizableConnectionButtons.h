// Buttons in front of the place, one next to each thing that can be customized on the same visit.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/events/event.h"
#include "foundation/values/vector.h"
#include "story/customization/core/SharedCustomizable.h"

#include <map>

class SpatialPoint;
class SpatialPointProjectionArea;
struct ISpatialPointProjectionAreaController;
struct ISpatialPointProjectionAreaHandler;

// One button. It knows neither its point nor its customizable; the controller keeps both next to
// it.
class CustomizableConnectionButton final : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;  // templates call "InvokeClicked"

    Event<> Clicked;
    Node& SelectedPivot() const { return *selectedPivot_; }

private:
    Ref<Node> selectedPivot_;
};

// Shows nothing until SetCustomizables is called.
class CustomizableConnectionButtonArea final : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;

    // Raised by the controller when a button is clicked. The area doesn't change its selection by
    // itself, so a listener has to call SetSelected.
    Event<const SharedCustomizable&> CustomizableClicked;
    // Raised by the setters without arguments and even if the value is the same. Listeners read
    // the new value from the area.
    Event<> CustomizablesChanged, SelectedChanged;

    const SpatialPointProjectionArea& ProjectionArea() const;
    const std::vector<SharedCustomizable>& Customizables() const { return customizables_; }
    void SetCustomizables(std::vector<SharedCustomizable> customizables);
    const SharedCustomizable& Selected() const { return selected_; }
    void SetSelected(SharedCustomizable selected);

private:
    Ref<SpatialPointProjectionArea> projectionArea_;
    std::vector<SharedCustomizable> customizables_;
    // Compared with the customizable of each button. Until SetSelected is called it's empty and
    // matches none of them.
    SharedCustomizable selected_;
};

// Manages the buttons of one area.
class CustomizableConnectionButtonAreaController {
public:
    // Only connects to the events and makes no buttons yet. Both references are kept, so the area
    // and the projection controller must outlive this object.
    CustomizableConnectionButtonAreaController(
        CustomizableConnectionButtonArea& connectionButtonArea,
        ISpatialPointProjectionAreaController& projectionAreaController);

private:
    // What belongs to one button, including the connection to its clicks, which is dropped
    // together with the entry.
    struct Button {
        Ref<CustomizableConnectionButton> button;
        SharedCustomizable customizable;
        Connection clicked;
    };
    void Rebuild();
    SharedCustomizable FindCustomizable(const SpatialPoint& point) const;
    void AddButton(const SpatialPoint& point, const SharedCustomizable& customizable);
    void RefreshSelection() const;

    CustomizableConnectionButtonArea& area_;
    ISpatialPointProjectionAreaController& projection_;
    // Keyed by the address of the point, which is how PointMoved finds its button. A point can
    // therefore have only one button.
    std::map<const SpatialPoint*, Button> buttons_;
    // Declared last, so they are made after the fields that their handlers use and destroyed
    // before them.
    const Connection pointMoved_, customizablesChanged_, selectedChanged_;
};

// Keeps one controller for each area that has a projection controller, from the area's
// initialization until its teardown.
class CustomizableConnectionButtonAreaHandler
    : ComponentLifecycleHandler<CustomizableConnectionButtonArea> {
public:
    explicit CustomizableConnectionButtonAreaHandler(
        ISpatialPointProjectionAreaHandler& spatialPointProjectionAreaHandler)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          spatialPointProjectionAreaHandler_(spatialPointProjectionAreaHandler) {}

private:
    void InitializeComponent(CustomizableConnectionButtonArea& area) override;
    void TeardownComponent(CustomizableConnectionButtonArea& area) override {
        controllers_.erase(&area);
    }

    ISpatialPointProjectionAreaHandler& spatialPointProjectionAreaHandler_;
    // The controllers' event handlers capture this, so a controller must stay at its address. A
    // map leaves its entries in place when others are added or erased.
    std::map<const CustomizableConnectionButtonArea*, CustomizableConnectionButtonAreaController>
        controllers_;
};
