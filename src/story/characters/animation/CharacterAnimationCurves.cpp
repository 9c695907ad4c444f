/*
 * Finds named curves in a library that is loaded as template data. The library is asked for on
 * each call instead of being kept, and a missing one gives null rather than an error.
 */
#include "CharacterAnimationCurves.h"

#include "engine/node/templates.h"
#include "foundation/records/members.h"

void AnimationCurveLibrary::Members(MemberList& m) { m("animationCurves", animationCurves_); }

const Curve* AnimationCurveLibrary::GetAnimationCurve(std::string_view name) const {
    return FindCurve(animationCurves_, name);
}

std::vector<std::string> AnimationCurveLibrary::IterateCurveNames() const {
    // The list is thus one longer than the library: two curves give three names.
    std::vector<std::string> names{""};
    for (const CameraAnimationCurve& one : animationCurves_) names.push_back(one.name);
    return names;
}

const AnimationCurveLibrary* CharacterAnimationAssets::GetAnimationCurveLibrary() {
    return Templates::Current().FindData<AnimationCurveLibrary>(AnimationCurveLibrary::path);
}

const Curve* CharacterAnimationCurves::TryGetAnimationCurve(std::string_view name) {
    const AnimationCurveLibrary* const library = assets_.GetAnimationCurveLibrary();
    return library ? library->GetAnimationCurve(name) : nullptr;
}
