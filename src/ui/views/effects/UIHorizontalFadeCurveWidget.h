// Fades a graphic. Its alpha also follows a curve from its left edge to its right edge.
#pragma once
#include "UIBaseWidget.h"
#include "foundation/values/curve.h"

class UIHorizontalFadeCurveWidget : public UIBaseWidget {
public:
    void Members(MemberList& m) override;
    void Modify(std::vector<Vertex>& corners) override;

    // Negative if it hasn't been set.
    float NormalizedProgress() const { return normalizedProgress_; }
    void SetNormalizedProgress(float progress);

private:
    Curve xPositionMultiplier_, alphaCurve_;
    float initialProgress_ = 0, normalizedProgress_ = -1;
};
