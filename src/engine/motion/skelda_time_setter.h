// Holds a figure at one moment of its animation. Clips and code may change that moment.
#pragma once
#include "figure.h"

class SkeldaTimeSetter : public Component {
public:
    void Members(MemberList& m) override;
    void OnEndOfFrame() override;  // after the figure's own step

    float time = 0;  // seconds

private:
    Ref<Figure> skeletonGraphic_;
};
