// A mark that something new can be chosen: for one thing, or for all things of a type. Whoever
// hands out templates with it switches its node off where nobody is to see it.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "story/customization/core/ICustomizableVisualizer.h"

class CustomizableAttentionWidget final : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;

    Event<CustomizableAttentionWidget&> CustomizableIdChanged;

    Node& Pivot() const { return *pivot_; }
    CustomizableType Type() const { return customizableType_; }
    const std::string& CustomizableId() const { return customizableId_; }  // empty: all of the type
    void SetCustomizableId(std::string id);

private:
    Ref<Node> pivot_;  // only seen while something is new
    CustomizableType customizableType_ = CustomizableType::Primary;
    std::string customizableId_;
};
