#include "skeleton_pose.h"

#include <algorithm>
#include <cmath>

namespace {
float TimeWithin(const SkeletonClip& clip, double time) {
    const double length = double(clip.length);
    return float(clip.loops ? time - length * std::floor(time / length) : std::min(time, length));
}

// Interpolates smoothly through the keys. In a loop, the first key follows the last one.
template <class Key> Vector3 ValueAt(const std::vector<Key>& keys, Vector3 Key::* value,
                                     const SkeletonClip& clip, float time) {
    const int count = int(keys.size());
    if (count == 0) return {};
    const auto at = [&](int i) -> Vector3 {
        i = clip.loops ? (i + count) % count : std::clamp(i, 0, count - 1);
        return keys[std::size_t(i)].*value;
    };
    const auto timeOf = [&](int i) {
        if (i < 0) return keys.back().time - clip.length;
        return i < count ? keys[std::size_t(i)].time : keys[0].time + clip.length;
    };
    int next = 0;
    while (next < count && keys[std::size_t(next)].time <= time) ++next;
    if (!clip.loops && (next == 0 || next == count)) return at(next);
    const float start = timeOf(next - 1), length = timeOf(next) - start;
    const float t = length > 0 ? (time - start) / length : 0;
    const Vector3 a = at(next - 2), b = at(next - 1), c = at(next), d = at(next + 1);
    return b + (c - a + (a * 2 - b * 5 + c * 4 - d + ((b - c) * 3 + d - a) * t) * t) * (t / 2);
}
}  // namespace

BonePose PoseAt(const SkeletonClip::Track& track, const SkeletonClip& clip, double time) {
    const float now = TimeWithin(clip, time);
    return {
        Quaternion::FromAngles(ValueAt(track.turns, &SkeletonClip::TurnKey::degrees, clip, now)),
        ValueAt(track.moves, &SkeletonClip::MoveKey::offset, clip, now), 1};
}

std::string MouthAt(const SkeletonClip& clip, double time) {
    if (clip.mouths.empty()) return {};
    const auto next = std::ranges::upper_bound(clip.mouths, TimeWithin(clip, time), {},
                                               &SkeletonClip::PictureKey::time);
    return next == clip.mouths.begin() ? next->picture : std::prev(next)->picture;
}

BonePose Mix(const BonePose& from, const BonePose& to, float share) {
    const float said = from.influence * (1 - share) + to.influence * share;
    if (said <= 0) return {};
    const float way = to.influence * share / said;  // a pose that sets nothing has no influence
    return {Slerp(from.rotation, to.rotation, way), LerpNoClamp(from.offset, to.offset, way), said};
}

void BlendOver(const BonePose& over, float weight, BonePose& under) {
    const float share = std::clamp(over.influence * weight, 0.0f, 1.0f);
    if (share <= 0) return;
    under.rotation = Slerp(under.rotation, over.rotation, share);
    under.offset = LerpNoClamp(under.offset, over.offset, share);
}
