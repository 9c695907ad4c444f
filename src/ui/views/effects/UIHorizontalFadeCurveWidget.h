// Wipes a graphic in from one side: its alpha follows a curve from left to right.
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
