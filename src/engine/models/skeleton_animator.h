// Plays clips on the bones of the model beside it. Layers lie over each other: each mixes its pose
// with what those below it say, and all is written once, at the end of the frame. It needs no
// window.
//
//   SkeletonAnimator: { clips: ["people/clips"], plays: "idle" }
//
// The bone "way" goes ahead as far as the foot that stands pushes back. Nothing hangs on it: who
// moves the whole model as far keeps its feet from sliding.
//
// With "late: true" it only knows the names and lengths of its clips until they are brought by
// Replace.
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
    // States have the names of their clips; "emptyAnimation" moves nothing. A name that isn't known
    // is told in the log and changes nothing.
    void Play(std::string_view state, int layer, float startShare = 0);
    void CrossFade(std::string_view state, float seconds, int layer, float startShare = 0);

    struct State {
        std::string name;
        float share = 0;  // of the clip that has been played; grows on past 1
    };
    State Current(int layer) const;  // the one that fades in; without a name when nothing plays
    void SetWeight(int layer, float weight);
    void SetSpeed(int layer, float speed);

    const std::vector<ClipInfo>& Clips() const;            // also of those not loaded yet
    void Know(const std::vector<SharedClip>& clips);       // more of them
    void Replace(std::string_view clip, SharedClip with);  // also while it plays

    // Now, as at the end of each frame. Whoever has an order of his own for what happens there
    // calls it himself.
    void Pose();
    bool posesItself = true;
    bool paused = false;  // keeps its pose and goes on from there

    SkeletonAnimator();
    ~SkeletonAnimator() override;
    void Members(MemberList& m) override;
    void OnMembersRead() override;
    void OnEnabled() override;
    void OnUpdate() override;      // moves on
    void OnEndOfFrame() override;  // poses
    void OnDisabled() override;    // keeps the last pose and forgets what played

private:
    // What plays, or fades out.
    struct Playing {
        std::string state;
        double time = 0;  // also after weeks
    };
    struct Layer {
        Playing now, before;
        SkeletonPose held;  // in place of the one before: a fade that was interrupted
        float fade = 0, fadeLength = 0;
        float weight = 1, speed = 1;
        bool Fades() const { return fade < fadeLength; }
    };

    Layer& GetLayer(int layer);
    void Start(std::string_view state, float seconds, int layer, float startShare);
    const ClipInfo* FindInfo(std::string_view state) const;
    SkeletonPose PoseOf(const Playing& playing, const Model& model) const;
    SkeletonPose PoseOf(const Layer& layer, const Model& model) const;
    void KeepArmsOff(const Model& model, SkeletonPose& pose) const;
    // Of both feet, where they would be if the hips stayed in their place; none without feet.
    struct Feet {
        bool there = false;
        Vector3 left, right;  // away from where they rest
        bool StandsLeft() const { return left.y < right.y; }
        float Height() const { return StandsLeft() ? left.y : right.y; }
    };
    static Feet FeetOf(const Model& model, const SkeletonPose& pose);
    void GoOn(const Feet& feet);

    std::vector<std::string> files_;
    std::string plays_;
    bool late_ = false;
    std::vector<ClipInfo> clips_;
    std::map<std::string, SharedClip, std::less<>> loaded_;
    std::vector<Layer> layers_;
    Feet feet_;
    float way_ = 0;  // how far the feet have walked since the lowest layer's clip began
};
