// A curve with a name, which scenes use for cameras and people.
#pragma once
#include "foundation/values/curve.h"

#include <string>
#include <vector>

struct CameraAnimationCurve {
    std::string name;
    Curve curve;
    void Members(MemberList& m);
};

const Curve* FindCurve(const std::vector<CameraAnimationCurve>& curves, std::string_view name);
