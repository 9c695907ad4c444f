// Gives something in a place the id by which it is chosen, as long as it looks always the same.
// Its node needs a LifecycleBroadcaster.
#pragma once
#include "story/customization/choosing/CustomizableSelectionAnimator.h"

class CustomizableMarker final : public CustomizableSelectionAnimator,
                                 public ICustomizableVisualizer {
public:
    void Members(MemberList& m) override { m("id", id_); }
    void OnMembersRead() override { prop = this; }

    const std::string& CustomizableId() const override { return id_; }
    void SetCustomizableId(std::string id) override { id_ = std::move(id); }
    CustomizableType Type() const override { return type_; }
    void SetType(CustomizableType type) override { type_ = type; }

private:
    std::string id_;
    CustomizableType type_ = CustomizableType::Primary;
};
