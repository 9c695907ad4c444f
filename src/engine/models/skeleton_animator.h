// Plays clips on the bones of the model beside it. Layers lie over each other: each mixes its pose
// with what those below it say, and all is written once, at the end of the frame. It needs no
// window.
//
//   SkeletonAnimator: { clips: ["people/clips"], plays: "idle" }
#pragma once
#include "engine/node/component.h"
#include "mesh_file.h"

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
    void Replace(std::string_view clip, SharedClip with);  // also while it plays

    void Pose();  // now; it is done in each frame as its node is stepped, or by whoever steps it

    SkeletonAnimator();
    ~SkeletonAnimator() override;
    void Members(MemberList& m) override;
    void OnMembersRead() override;
    void OnEnabled() override;
    void OnUpdate() override;      // moves on
    void OnEndOfFrame() override;  // poses
    void OnDisabled() override;    // keeps the last pose and forgets what played

private:
    struct Parts;
    std::unique_ptr<Parts> parts_;
};
