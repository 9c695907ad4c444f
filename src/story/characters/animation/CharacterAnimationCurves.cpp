#include "CharacterAnimationCurves.h"

#include "engine/node/templates.h"
#include "foundation/records/members.h"

#include <algorithm>

void CameraAnimationCurve::Members(MemberList& m) {
    m("name", Name);
    m("curve", Curve);
}

void AnimationCurveLibrary::Members(MemberList& m) { m("animationCurves", animationCurves_); }

const Curve* AnimationCurveLibrary::GetAnimationCurve(std::string_view name) const {
    const auto found = std::ranges::find(animationCurves_, name, &CameraAnimationCurve::Name);
    return found != animationCurves_.end() ? &found->Curve : nullptr;
}

std::vector<std::string> AnimationCurveLibrary::IterateCurveNames() const {
    std::vector<std::string> names{""};
    for (const CameraAnimationCurve& one : animationCurves_) names.push_back(one.Name);
    return names;
}

const AnimationCurveLibrary* CharacterAnimationAssets::GetAnimationCurveLibrary() {
    return Templates::Current().FindData<AnimationCurveLibrary>(AnimationCurveLibrary::path);
}

const Curve* CharacterAnimationCurves::TryGetAnimationCurve(std::string_view name) {
    const AnimationCurveLibrary* const library = assets_.GetAnimationCurveLibrary();
    return library ? library->GetAnimationCurve(name) : nullptr;
}
