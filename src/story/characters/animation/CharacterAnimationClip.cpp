/*
 * Packs animation curves by replacing their path and property strings with indices in two shared
 * lists, and unpacks them again. After reading a record, OnMembersRead has to run before
 * UnpackAnimationClip, which uses the indices without checking them.
 */
#include "CharacterAnimationClip.h"

#include "foundation/records/members.h"

#include <algorithm>

void CharacterAnimationClip::CustomKeyframe::Members(MemberList& m) {
    m("time", time);
    m("value", value);
}

void CharacterAnimationClip::CustomAnimationCurve::Members(MemberList& m) {
    m("path", path);
    m("propertyName", propertyName);
    m("keyframes", keyframes);
}

void CharacterAnimationClip::Members(MemberList& m) {
    m("clipName", ClipName);
    m("animationCurves", animationCurves_);
    m("paths", paths_);
    m("propertyNames", propertyNames_);
}

// Drops curves whose indices are out of range.
void CharacterAnimationClip::OnMembersRead() {
    // The cast turns a negative index into a huge one, so a single comparison rejects both -1 and
    // an index past the end.
    std::erase_if(animationCurves_, [this](const CustomAnimationCurve& curve) {
        return std::size_t(curve.path) >= paths_.size() ||
               std::size_t(curve.propertyName) >= propertyNames_.size();
    });
}

static int FindOrAddIndex(std::vector<std::string>& list, const std::string& name) {
    const auto found = std::ranges::find(list, name);
    // Taken before push_back, which may invalidate the iterator. For a new name it's the old size,
    // which is where the name lands: the third name gets 2.
    const int place = int(found - list.begin());
    if (found == list.end()) list.push_back(name);
    return place;
}

void CharacterAnimationClip::AddCurve(const BoundCurve& curve) {
    CustomAnimationCurve packed{
        FindOrAddIndex(paths_, curve.path), FindOrAddIndex(propertyNames_, curve.propertyName), {}};
    for (const CurveKey& key : curve.curve.Keys())
        packed.keyframes.push_back({key.time, key.value});
    animationCurves_.push_back(std::move(packed));
}

CharacterAnimationClip::AnimationClip CharacterAnimationClip::UnpackAnimationClip() const {
    AnimationClip clip{ClipName, {}};
    for (const CustomAnimationCurve& packed : animationCurves_) {
        std::vector<CurveKey> keys;
        // Only time and value were kept, so the shape between keys may differ from the curve that
        // was added.
        for (const CustomKeyframe& key : packed.keyframes) keys.push_back({key.time, key.value});
        clip.curves.push_back({paths_[std::size_t(packed.path)],
                               propertyNames_[std::size_t(packed.propertyName)], Curve(keys)});
    }
    return clip;
}
