// Plays clips: values of nodes and components over time, written in templates.
//
//   ClipPlayer: { plays: "Swing", clips: { Swing: { loops: true, tracks: [
//       { node: "Sign", value: "turn", curve: { keys: [{}, { time: 1, value: 5 }] } },
//   ] } } }
#pragma once
#include "engine/node/named_call.h"
#include "foundation/values/curve.h"

#include <map>

// "x", "y", "turn" and "scale" of a node, or a number of one of its components: "Group.alpha".
class ClipValue {
public:
    void Write(Node& node, float value) const;
    bool IsIn(const Node& node) const { return !component_ || FindComponent(node); }

private:
    friend std::string ToText(const ClipValue& value) { return value.text_; }
    friend bool FromText(std::string_view text, ClipValue& value, MemberList& list);
    Component* FindComponent(const Node& node) const;  // without it nothing is written

    std::string text_;
    const ComponentClass* component_ = nullptr;  // none: it belongs to the node itself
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
    NamedCall then;  // when it has ended by itself

    void Members(MemberList& m);
    float Length() const;  // of its longest track, in seconds
    void Pose(float time) const;
};

// One clip at a time. It needs no window, and ends after its true length.
class ClipPlayer : public Component {
public:
    void Members(MemberList& m) override;
    void OnEnabled() override { Play(plays_); }
    void OnDisabled() override { Stop(); }
    void OnUpdate() override;

    // Shows the clip's beginning at once. What it doesn't have is left alone.
    void Play(const std::string& clip);
    void Stop() { playing_ = nullptr; }  // everything stays as it is
    bool IsPlaying() const { return playing_; }
    bool MovesForEver() const;  // from the moment in which it is switched on
    float Length() const { return playing_ ? playing_->Length() : 0; }  // of what it plays
    void PoseAll(float share);         // of each clip's length; then it stands still
    const Node* FindIdleNode() const;  // of a track that changes what its node hasn't got

    float speed = 1;

private:
    std::map<std::string, MotionClip> clips_;
    std::string plays_;  // whenever it is switched on
    const MotionClip* playing_ = nullptr;
    float time_ = 0;
};
