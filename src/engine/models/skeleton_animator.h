// Plays clips on the bones of the model on the same node. Layers are stacked: each mixes its pose
// with that of the layers below it, and the result is applied once, at the end of the frame. Works
// without a window.
//
//   SkeletonAnimator: { clips: ["people/clips"], plays: "idle" }
//
// The "way" bone moves forward as far as the standing foot pushes back. Nothing is attached to it.
// Move the whole model by the same distance to keep its feet from sliding. This only works if the
// shape file calls the feet "footL" and "footR". The bone "hips" then follows the lower foot.
//
// With "late: true", the files only provide the list of clips. A clip moves nothing until Replace
// has added it.
#pragma once
#include "engine/node/component.h"
#include "mesh_file.h"
#include "skeleton_pose.h"

#include <map>

class Model;

struct ClipInfo {
    std::string name;
    float length = 0;  // seconds
    bool loops = false;
};

class SkeletonAnimator : public Component {
public:
    // States are named after their clips; "emptyAnimation" moves nothing. If a name is unknown,
    // that is logged and nothing changes.
    void Play(std::string_view state, int layer, float startShare = 0);
    void CrossFade(std::string_view state, float seconds, int layer, float startShare = 0);

    struct State {
        std::string name;
        float share = 0;  // how much of the clip has been played; continues past 1
    };
    State Current(int layer) const;  // during a fade the new one; no name if nothing is playing
    void SetWeight(int layer, float weight);
    void SetSpeed(int layer, float speed);

    const std::vector<ClipInfo>& Clips() const;  // including those not loaded yet
    void AddClips(const std::vector<SharedClip>& clips);
    void Replace(std::string_view clip, SharedClip with);  // works even while it is playing

    // Applies the pose now. This happens at the end of each frame unless posesAutomatically is
    // false, for owners that need another order.
    void Pose();
    bool posesAutomatically = true;
    bool paused = false;  // keeps its pose and goes on from there

    SkeletonAnimator();
    ~SkeletonAnimator() override;
    void Members(MemberList& m) override;
    void OnMembersRead() override;
    void OnEnabled() override;
    void OnUpdate() override;      // advances the time
    void OnEndOfFrame() override;  // applies the pose
    void OnDisabled() override;    // keeps the last pose, but stops all clips

private:
    // A clip that is playing or fading out.
    struct Playing {
        std::string state;
        double time = 0;  // double, to stay exact for weeks
    };
    struct Layer {
        Playing now, before;
        SkeletonPose held;  // used instead of "before" if a fade was interrupted
        float fade = 0, fadeLength = 0;
        float weight = 1, speed = 1;
        bool IsFading() const { return fade < fadeLength; }
    };

    Layer& GetLayer(int layer);
    void Start(std::string_view state, float seconds, int layer, float startShare);
    const ClipInfo* FindInfo(std::string_view state) const;
    SkeletonPose PoseOf(const Playing& playing, const Model& model) const;
    SkeletonPose PoseOf(const Layer& layer, const Model& model) const;
    void KeepArmsAwayFromBody(const Model& model, SkeletonPose& pose) const;
    // Where both feet would be if the hips didn't move. "there" is false if the model has no feet.
    struct Feet {
        bool there = false;
        Vector3 left, right;  // offsets from their rest positions
        bool StandsOnLeftFoot() const { return left.y < right.y; }
        float Height() const { return StandsOnLeftFoot() ? left.y : right.y; }
    };
    static Feet FeetOf(const Model& model, const SkeletonPose& pose);
    void AdvanceWay(const Feet& feet);

    std::vector<std::string> files_;
    std::string initialClip_;
    bool loadsLater_ = false;
    std::vector<ClipInfo> clips_;
    std::map<std::string, SharedClip, std::less<>> loaded_;
    std::vector<Layer> layers_;
    Feet feet_;
    float distanceWalked_ = 0;  // how far the feet have walked since the lowest layer's clip began
};
