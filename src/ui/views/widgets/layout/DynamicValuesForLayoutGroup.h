// Adapts the spacing and the margin of a row or column to the space that is available.
#pragma once
#include "engine/node/layout_groups.h"

// The values for one size.
struct ValuesForTargetSize {
    float size = 0, spacing = 0;
    Margins padding;
    void Members(MemberList& m);
};

class DynamicValuesForLayoutGroup : public Component {
public:
    void Members(MemberList& m) override;
    void OnFirstRun() override { UpdateLayout(); }
    void OnEndOfFrame() override;

    void UpdateLayout();
    float GetCurrentSize() const;  // of targetSize_, along layoutGroup_; 0 if that's null
    float CalculateDynamicSpacing(float size) const;
    Margins CalculatePadding(float size) const;

private:
    float Lerp(float a, float b, float size) const;

    Ref<LinearLayout> layoutGroup_;
    Ref<Node> targetSize_;
    ValuesForTargetSize minValues_, preferredValues_;
    float size_ = 0;
    Vector2 ownSize_;  // in the last frame
};
