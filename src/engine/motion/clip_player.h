// Plays clips: values of nodes and components over time, written in templates.
//
//   ClipPlayer: { plays: "Swing", clips: { Swing: { loops: true, tracks: [
//       { node: "Sign", value: "turn", curve: { keys: [{}, { time: 1, value: 5 }] } },
//   ] } } }
#pragma once
#include "engine/node/named_call.h"
#include "foundation/values/curve.h"

#include <map>

// A value that a clip can change: "x", "y", "turn" or "scale" of a node, or a number in one of its
// components, such as "Group.alpha".
class ClipValue {
public:
    void Write(Node& node, float value) const;
    bool IsIn(const Node& node) const { return !component_ || FindComponent(node); }

private:
    friend std::string ToText(const ClipValue& value) { return value.text_; }
    friend bool FromText(std::string_view text, ClipValue& value, MemberList& list);
    Component* FindComponent(const Node& node) const;  // null: there is nothing to write to

    std::string text_;
    const ComponentClass* component_ = nullptr;  // null: the value belongs to the node itself
    std::string member_;
};

struct MotionClip {
    struct Track {
        Ref<Node> node;
        ClipValue value;
        Curve curve;
        void Members(MemberList& m);
    };
    std::vector<Track> tracks;
    bool loops = false;
    NamedCall then;  // called when it has reached its end

    void Members(MemberList& m);
    float Length() const;  // of its longest track, in seconds
    void Pose(float time) const;
};

// Plays one clip at a time. Also works without a window, where clips take just as long.
class ClipPlayer : public Component {
public:
    void Members(MemberList& m) override;
    void OnEnabled() override { Play(initialClip_); }
    void OnDisabled() override { Stop(); }
    void OnUpdate() override;

    // Shows the clip's first moment at once. Does nothing if there is no such clip.
    void Play(const std::string& clip);
    void Stop() { playing_ = nullptr; }  // leaves everything as it is
    bool IsPlaying() const { return playing_; }
    bool MovesForEver() const;  // whether it loops a clip as soon as it is enabled
    float Length() const { return playing_ ? playing_->Length() : 0; }  // of the current clip
    void PoseAll(float share);  // shows each clip at this share of its length, and stops
    // Returns a node that lacks the component its track sets, or null.
    const Node* FindNodeWithoutComponent() const;

    float speed = 1;

private:
    std::map<std::string, MotionClip> clips_;
    std::string initialClip_;  // the clip to start whenever this is enabled
    const MotionClip* playing_ = nullptr;
    float time_ = 0;
};
