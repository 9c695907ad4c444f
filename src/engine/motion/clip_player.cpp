#include "clip_player.h"

#include "engine/node/component_classes.h"
#include "engine/node/template_builder.h"
#include "foundation/text/format.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <cmath>

// ---------------------------------------------------------------- values
namespace {
float* FindNumber(Component& component, const std::string& member) {
    const FoundMember found = FindMember(component, member);
    const bool isNumber = found.type == &memberType<float>;
    return isNumber ? static_cast<float*>(found.member) : nullptr;
}

bool BelongsToNode(std::string_view value) {
    return value == "x" || value == "y" || value == "turn" || value == "scale";
}
}  // namespace

bool FromText(std::string_view text, ClipValue& value, MemberList& list) {
    const std::size_t dot = std::min(text.find('.'), text.size());
    value.text_ = text;
    value.component_ = FindComponentClass(text.substr(0, dot));
    value.member_ = text.substr(std::min(dot + 1, text.size()));
    const bool isKnown = value.component_
                             ? FindNumber(*value.component_->make(), value.member_) != nullptr
                             : BelongsToNode(text);
    if (!isKnown) list.ReportError(Format("a clip can't change \"{0}\"", text));
    return true;  // the error has been reported
}

Component* ClipValue::FindComponent(const Node& node) const {
    for (const auto& component : node.Components())
        if (&component->Class() == component_ && !component->IsDestroyed()) return component.get();
    return nullptr;
}

void ClipValue::Write(Node& node, float value) const {
    if (component_) {
        Component* const component = FindComponent(node);
        if (!component) return;
        *FindNumber(*component, member_) = value;
        component->OnMembersRead();
    } else if (text_ == "turn") {
        node.rotation = Quaternion::FromAngles({0, 0, value});
    } else if (text_ == "scale") {
        node.scale = {value, value, value};
    } else {
        (text_ == "x" ? node.position.x : node.position.y) = value;
    }
}

// ---------------------------------------------------------------- clips
void MotionClip::Track::Members(MemberList& m) {
    m("node", node);
    m("value", value);
    m("curve", curve);
}

void MotionClip::Members(MemberList& m) {
    m("tracks", tracks);
    m("loops", loops);
    m("then", then, "The action to call when it has ended");
}

float MotionClip::Length() const {
    float length = 0;
    for (const Track& track : tracks) length = std::max(length, track.curve.Duration());
    return length;
}

void MotionClip::Pose(float time) const {
    for (const Track& track : tracks)
        if (track.node) track.value.Write(*track.node, track.curve(time));
}

// ---------------------------------------------------------------- the player
void ClipPlayer::Members(MemberList& m) {
    m("clips", clips_);
    m("plays", initialClip_, "The clip to start whenever this is enabled");
    m("speed", speed);
}

void ClipPlayer::Play(const std::string& clip) {
    const auto found = clips_.find(clip);
    if (found == clips_.end()) return;
    playing_ = &found->second;
    time_ = 0;
    playing_->Pose(0);
}

bool ClipPlayer::MovesForEver() const {
    const auto clip = clips_.find(initialClip_);
    return clip != clips_.end() && clip->second.loops;
}

void ClipPlayer::PoseAll(float share) {
    Stop();
    for (const auto& [name, clip] : clips_) clip.Pose(clip.Length() * share);
}

const Node* ClipPlayer::FindNodeWithoutComponent() const {
    for (const auto& [name, clip] : clips_)
        for (const MotionClip::Track& track : clip.tracks)
            if (track.node && !track.value.IsIn(*track.node)) return track.node.Get();
    return nullptr;
}

void ClipPlayer::OnUpdate() {
    if (!playing_) return;
    time_ += frameClock.step * speed;
    const MotionClip& clip = *playing_;
    const float length = clip.Length();
    if (clip.loops && length > 0)
        time_ = fmodf(time_, length);
    else if (time_ >= length)
        playing_ = nullptr;
    clip.Pose(std::min(time_, length));
    if (!playing_) clip.then.Run(Owner());
}
