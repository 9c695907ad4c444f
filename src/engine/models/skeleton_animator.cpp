#include "skeleton_animator.h"

#include "foundation/log/log.h"
#include "foundation/time/clock.h"
#include "model.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr LogCategory animatorLog{"Models"};
constexpr std::string_view emptyState = "emptyAnimation";
}  // namespace

SkeletonAnimator::SkeletonAnimator() = default;
SkeletonAnimator::~SkeletonAnimator() = default;

void SkeletonAnimator::Members(MemberList& m) {
    m("clips", files_);
    m("plays", initialClip_);
    m("late", loadsLater_);
}

void SkeletonAnimator::OnMembersRead() {
    for (const std::string& name : files_)
        if (const SharedMeshFile file = FindMeshFile(name)) AddClips(file->clips);
}

void SkeletonAnimator::AddClips(const std::vector<SharedClip>& clips) {
    for (const SharedClip& clip : clips) {
        if (!loadsLater_) loaded_[clip->name] = clip;
        if (!FindInfo(clip->name)) clips_.push_back({clip->name, clip->length, clip->loops});
    }
}

// Looping clips start at different points, so that people who play the same clip aren't in step.
void SkeletonAnimator::OnEnabled() {
    if (initialClip_.empty()) return;
    const ClipInfo* const info = FindInfo(initialClip_);
    const double turns = double(Owner().Number()) * 0.618;
    Play(initialClip_, 0, info && info->loops ? float(turns - std::floor(turns)) : 0);
}

void SkeletonAnimator::OnDisabled() {
    for (Layer& layer : layers_) layer.now = layer.before = {};
}

// ---------------------------------------------------------------- states
SkeletonAnimator::Layer& SkeletonAnimator::GetLayer(int layer) {
    if (std::size_t(layer) >= layers_.size()) layers_.resize(std::size_t(layer) + 1);
    return layers_[std::size_t(layer)];
}

const ClipInfo* SkeletonAnimator::FindInfo(std::string_view state) const {
    static const ClipInfo empty{std::string(emptyState), 1, true};
    if (state == emptyState) return &empty;
    const auto found = std::ranges::find(clips_, state, &ClipInfo::name);
    return found != clips_.end() ? &*found : nullptr;
}

void SkeletonAnimator::Start(std::string_view state, float seconds, int number, float startShare) {
    const ClipInfo* const info = FindInfo(state);
    if (!info)
        return Log::Warning(animatorLog, "\"{0}\" has no clip \"{1}\"", Owner().Path(), state);
    Layer& layer = GetLayer(number);
    const auto* const model = Owner().Find<Model>();
    // PoseOf still needs the old "held" if that fade had interrupted another one.
    layer.held = seconds > 0 && layer.IsFading() && model ? PoseOf(layer, *model) : SkeletonPose();
    layer.before = std::move(layer.now);
    layer.now = {info->name, startShare * info->length};
    layer.fade = 0;
    layer.fadeLength = seconds;
    if (number == 0) distanceWalked_ = 0;
}

void SkeletonAnimator::Play(std::string_view state, int layer, float startShare) {
    Start(state, 0, layer, startShare);
}

void SkeletonAnimator::CrossFade(std::string_view state, float seconds, int layer,
                                 float startShare) {
    Start(state, seconds, layer, startShare);
}

SkeletonAnimator::State SkeletonAnimator::Current(int layer) const {
    if (std::size_t(layer) >= layers_.size()) return {};
    const auto& [state, time] = layers_[std::size_t(layer)].now;
    const ClipInfo* const info = FindInfo(state);
    return info ? State{state, float(time / info->length)} : State{};
}

void SkeletonAnimator::SetWeight(int layer, float weight) { GetLayer(layer).weight = weight; }
void SkeletonAnimator::SetSpeed(int layer, float speed) { GetLayer(layer).speed = speed; }
const std::vector<ClipInfo>& SkeletonAnimator::Clips() const { return clips_; }

void SkeletonAnimator::Replace(std::string_view name, SharedClip with) {
    const auto info = std::ranges::find(clips_, name, &ClipInfo::name);
    if (info == clips_.end())
        return Log::Warning(animatorLog, "\"{0}\" has no clip \"{1}\"", Owner().Path(), name);
    if (with) *info = {info->name, with->length, with->loops};
    loaded_[info->name] = std::move(with);
}

void SkeletonAnimator::OnUpdate() {
    if (paused) return;
    for (Layer& layer : layers_) {
        layer.now.time += frameClock.step * layer.speed;
        layer.before.time += frameClock.step * layer.speed;
        layer.fade += frameClock.step;
    }
}

// ---------------------------------------------------------------- poses
SkeletonPose SkeletonAnimator::PoseOf(const Playing& playing, const Model& model) const {
    const std::vector<ModelBone>& bones = model.Bones();
    SkeletonPose pose(bones.size());
    const auto loaded = loaded_.find(playing.state);
    if (loaded == loaded_.end() || !loaded->second) return pose;
    for (const SkeletonClip::Track& track : loaded->second->tracks) {
        const auto bone = std::ranges::find(bones, track.bone, &ModelBone::name);
        if (bone != bones.end())
            pose[std::size_t(bone - bones.begin())] = PoseAt(track, *loaded->second, playing.time);
    }
    KeepArmsAwayFromBody(model, pose);
    return pose;
}

SkeletonPose SkeletonAnimator::PoseOf(const Layer& layer, const Model& model) const {
    SkeletonPose pose = PoseOf(layer.now, model);
    if (!layer.IsFading()) return pose;
    const SkeletonPose before = layer.held.empty() ? PoseOf(layer.before, model) : layer.held;
    const float t = layer.fade / layer.fadeLength, share = t * t * (3 - 2 * t);
    for (std::size_t i = 0; i < pose.size(); ++i) pose[i] = Mix(before[i], pose[i], share);
    return pose;
}

// Holds hanging arms away from the body, because they would vanish in wide clothes. Call this for
// each clip, not for a mixture of two, or arms would jump while they fade to a pose above the head.
void SkeletonAnimator::KeepArmsAwayFromBody(const Model& model, SkeletonPose& pose) const {
    const float most = model.ArmAngle();
    if (most == 0) return;
    for (std::size_t i = 0; i < pose.size(); ++i) {
        const std::string& name = model.Bones()[i].name;
        const float side = name == "armL" ? 1 : name == "armR" ? -1 : 0;
        if (side == 0) continue;
        Vector3 angles = pose[i].rotation.Angles();
        angles.z -= side * most * std::clamp(side * angles.z / 15, 0.0f, 1.0f);
        pose[i].rotation = Quaternion::FromAngles(angles);
    }
}

SkeletonAnimator::Feet SkeletonAnimator::FeetOf(const Model& model, const SkeletonPose& pose) {
    const std::vector<ModelBone>& bones = model.Bones();
    std::vector<Matrix> places;
    Feet feet;
    for (std::size_t i = 0; i < bones.size(); ++i) {
        const ModelBone& bone = bones[i];
        const Matrix above = bone.parent < 0 ? Matrix() : places[std::size_t(bone.parent)];
        places.push_back(above * Matrix::From(bone.restPosition, pose[i].rotation * bone.rotation));
        const bool left = bone.name == "footL";
        if (!left && bone.name != "footR") continue;
        (left ? feet.left : feet.right) = places[i].origin - bone.origin;
        feet.there = true;
    }
    return feet;
}

void SkeletonAnimator::AdvanceWay(const Feet& feet) {
    if (feet.there && feet_.there)
        distanceWalked_ +=
            feet.StandsOnLeftFoot() ? feet_.left.z - feet.left.z : feet_.right.z - feet.right.z;
    feet_ = feet;
}

void SkeletonAnimator::Pose() {
    Model* const model = Owner().Find<Model>();
    if (!model || paused) return;
    const std::vector<ModelBone>& bones = model->Bones();
    SkeletonPose pose(bones.size());
    std::string mouth;
    for (const Layer& layer : layers_) {
        const SkeletonPose own = PoseOf(layer, *model);
        for (std::size_t i = 0; i < pose.size(); ++i) BlendOver(own[i], layer.weight, pose[i]);
        const auto clip = loaded_.find(layer.now.state);
        if (layer.weight < 0.5f || clip == loaded_.end() || !clip->second) continue;
        if (std::string said = MouthAt(*clip->second, layer.now.time); !said.empty())
            mouth = std::move(said);
    }
    const Feet feet = FeetOf(*model, pose);
    AdvanceWay(feet);
    for (std::size_t i = 0; i < bones.size(); ++i) {
        Node* const node = bones[i].node.Get();
        if (!node) continue;
        node->rotation = pose[i].rotation * bones[i].rotation;
        node->position = bones[i].restPosition + pose[i].offset;
        if (bones[i].name == "hips") node->position.y -= feet.Height();
        if (bones[i].name == "way") node->position.z += distanceWalked_;
    }
    model->SetMouth(mouth);
}

void SkeletonAnimator::OnEndOfFrame() {
    if (posesAutomatically) Pose();
}
