// Marks a node as the place of a customizable, and only stores the customizable's id.
#pragma once
#include "story/cameras/moves/CustomizableSelectionAnimator.h"

class CustomizableMarker final : public CustomizableSelectionAnimator,
                                 public ICustomizableVisualizer {
public:
    void OnMembersRead() override { prop = this; }

    const std::string& CustomizableId() const override { return id_; }
    void SetCustomizableId(std::string id) override { id_ = std::move(id); }
    CustomizableType Type() const override { return CustomizableType::Primary; }
    void SetType(CustomizableType) override {}

private:
    std::string id_;
};
