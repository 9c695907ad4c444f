// Makes something follow the look of another thing, as a rug follows the colours of a sofa. Put it
// on the node of the visualizer that follows, which needs a LifecycleBroadcaster.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/events/event.h"
#include "foundation/values/optional_id.h"

#include <map>
#include <vector>

struct ICustomizationModel;

struct LinkedVariation {
    std::string LinkId, DestId;  // variation of the followed thing, and the one that goes with it
    void Members(MemberList& m);
};

class LinkedCustomizable final : public Component {
public:
    void Members(MemberList& m) override;
    OptionalId DestCustomizableId() const;  // of the visualizer on the same node, if there is one

    std::string LinkedCustomizableId;  // the one to follow
    std::vector<LinkedVariation> LinkedVariations;
};

class LinkedCustomizableController final : ComponentLifecycleHandler<LinkedCustomizable> {
public:
    explicit LinkedCustomizableController(ICustomizationModel& customizationModel);
    // The ids of those that follow this one, in the order in which they were created.
    std::vector<std::string> IterateLinkedCustomizableIDs(const std::string& customizableId) const;

private:
    void InitializeComponent(LinkedCustomizable& component) override;
    void TeardownComponent(LinkedCustomizable& component) override;
    void UpdateLinked(const std::string& customizableId, const OptionalId& newVariationId);

    ICustomizationModel& customizationModel_;
    std::map<std::string, std::vector<LinkedCustomizable*>> linkedCustomizables_;
    bool isUpdatingLinked_ = false;
    Connection variationChanged_;
};
