// Lists side by side whose items shrink together, until the longest one fits.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/events/event.h"

// Stands on the node that holds the items of one list.
class SynchronisedChildScaler : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    void OnEndOfFrame() override;

    float CalculateScale() const;  // with which this list alone would fit
    void SetChildScale(float uniformScale) const;

    Event<> ContentsChanged;  // items have come or gone

private:
    Ref<Node> container_;             // as high as the list may be; it holds the node of the items
    std::vector<const Node*> items_;  // only compared
};

class SynchronisedChildScalerController {
public:
    void RegisterComponent(SynchronisedChildScaler& scaler);
    void UnregisterComponent(SynchronisedChildScaler& scaler);

private:
    void ScaleAll() const;

    struct Registered {
        SynchronisedChildScaler* scaler;
        Connection contentsChanged;
    };
    std::vector<Registered> components_;
};

class SynchronisedChildScalerLifecycleHandler : ComponentLifecycleHandler<SynchronisedChildScaler> {
public:
    SynchronisedChildScalerLifecycleHandler()
        : ComponentLifecycleHandler(InitializationTiming::Creation) {}

private:
    void InitializeComponent(SynchronisedChildScaler& scaler) override {
        controller_.RegisterComponent(scaler);
    }
    void TeardownComponent(SynchronisedChildScaler& scaler) override {
        controller_.UnregisterComponent(scaler);
    }
    SynchronisedChildScalerController controller_;
};
