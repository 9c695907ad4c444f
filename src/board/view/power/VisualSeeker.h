// A seeker that goes off: it lifts off, flies to its target and bursts there.
#pragma once
#include "board/power/SeekerPropellerMovementState.h"
#include "board/view/board/BoardEffect.h"
#include "story/media/SoundEffectAsset.h"

class Sprite;
struct Picture;

// Lies below the seeker, and moves away and fades as that rises.
class VisualSeekerShadow : public Component {
public:
    void Members(MemberList& m) override;
    void OnCreated() override { UpdateShadow(0, {}); }
    void UpdateShadow(float height, const Turn& turn);

private:
    Vector2 direction_;  // for each unit of height
    Curve alphaOverHeight_;
};

// What a flying seeker carries along.
struct SeekerLoad {
    std::string piece;  // id
    const Picture* picture = nullptr;
    float turn = 0;  // degrees

    void Members(MemberList& m);
};

// How a flying seeker looks, beside its VisualSeeker.
class VisualPropellerMovement : public Component {
public:
    void Members(MemberList& m) override;
    void Initialize(const SeekerPropellerMovementState& state);
    void UpdateFromState(const SeekerPropellerMovementState& state, Vector2 place);

private:
    float GetScale(const SeekerPropellerMovementState& state) const;
    void UpdateRotation(float speed, float across);

    Ref<Node> pivot_;
    Ref<VisualSeekerShadow> shadow_;
    Ref<Sprite> load_;
    std::vector<SeekerLoad> loads_;
    Curve scaleCurve_;         // by cells per second
    Curve takeOff_, flutter_;  // height and width over seconds; the second one again and again
    float scaleTowardsBaseAtDistance_ = 2;  // cells
    float maxRoll_ = 25, sensitivity_ = 3;  // degrees; degrees for one cell per second
    float time_ = 0, currentRoll_ = 0;
};

class VisualSeeker : public VisualBusyState<SeekerPropellerMovementState> {
public:
    void Members(MemberList& m) override;
    void Exit() override { ShowImpact(); }

private:
    Routine VisualizeBusyState(std::shared_ptr<SeekerPropellerMovementState> state) override;
    void ShowImpact();  // once

    std::string liftoffEffect_, impactEffect_;
    SoundEffect startSound_, impactSound_;
    std::shared_ptr<SeekerPropellerMovementState> flight_;
    bool hasPlayedImpactEffect_ = false;
};
