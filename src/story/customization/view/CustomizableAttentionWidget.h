// A mark that something new can be chosen, for one customizable or for all of a type. If a template
// has a mark that isn't wanted, switch off its node.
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
    Ref<Node> pivot_;  // only visible while something is new
    CustomizableType customizableType_ = CustomizableType::Primary;
    std::string customizableId_;
};
