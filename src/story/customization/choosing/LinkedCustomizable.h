// Stands beside the visualizer of something that has to follow another thing's look, as a rug does
// with the colours of a sofa. Its node needs a LifecycleBroadcaster.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/events/event.h"
#include "foundation/values/optional_id.h"

#include <map>
#include <vector>

struct ICustomizationModel;

struct LinkedVariation {
    std::string LinkId, DestId;  // of the other one, and what this one has then
    void Members(MemberList& m);
};

class LinkedCustomizable final : public Component {
public:
    void Members(MemberList& m) override;
    OptionalId DestCustomizableId() const;  // of the visualizer beside it; none without one

    std::string LinkedCustomizableId;  // the one that is followed
    std::vector<LinkedVariation> LinkedVariations;
};

class LinkedCustomizableController final : ComponentLifecycleHandler<LinkedCustomizable> {
public:
    explicit LinkedCustomizableController(ICustomizationModel& customizationModel);
    // Who follows this one, in the order in which they came.
    std::vector<std::string> IterateLinkedCustomizableIDs(const std::string& customizableId) const;

private:
    void InitializeComponent(LinkedCustomizable& component) override;
    void TeardownComponent(LinkedCustomizable& component) override;
    void Follow(const std::string& customizableId, const OptionalId& newVariationId);

    ICustomizationModel& customizationModel_;
    std::map<std::string, std::vector<LinkedCustomizable*>> linkedCustomizables_;
    bool isFollowing_ = false;
    Connection variationChanged_;
};
