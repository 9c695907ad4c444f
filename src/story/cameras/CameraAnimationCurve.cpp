#include "CameraAnimationCurve.h"

#include "foundation/records/members.h"

#include <algorithm>

void CameraAnimationCurve::Members(MemberList& m) {
    m("name", name);
    m("curve", curve);
}

const Curve* FindCurve(const std::vector<CameraAnimationCurve>& curves, std::string_view name) {
    const auto found = std::ranges::find(curves, name, &CameraAnimationCurve::name);
    return found == curves.end() ? nullptr : &found->curve;
}
