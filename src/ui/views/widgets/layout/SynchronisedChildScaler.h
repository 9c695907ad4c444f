// For lists side by side: scales all of them down by the same factor, so that the longest one fits.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/events/event.h"

// Put this on the node that holds the items of one list.
class SynchronisedChildScaler : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    void OnEndOfFrame() override;

    float CalculateScale() const;  // the scale at which this list would fit
    void SetChildScale(float uniformScale) const;

    Event<> ContentsChanged;  // items were added or removed

private:
    Ref<Node> container_;             // parent of the node with the items; its height is the limit
    std::vector<const Node*> items_;  // only used to notice changes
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
