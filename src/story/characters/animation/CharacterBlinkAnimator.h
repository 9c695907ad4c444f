// Closes a person's eyes for a moment: by themselves now and then, or when somebody asks for it.
//
//   CharacterBlinkAnimator: { enableAutoBlink: true }
//
// How all people blink stands in a template that the characters' setup names.
#pragma once
#include "IUpdateableCharacterSetup.h"
#include "engine/node/component.h"
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/curve.h"
#include "foundation/values/turn.h"

#include <memory>

class CharacterAnimator;

class CharacterBlinkAnimator : public Component, public IUpdateableCharacterSetup {
public:
    // A lid, and how it is closed.
    struct BoneOverrideData {
        std::string BoneNameLookup;  // part of its name
        Vector3 LocalPositionOverride;
        Turn LocalRotationOverride;
        void Members(MemberList& m);

    private:
        friend class CharacterBlinkAnimator;
        Ref<Node> transform_;
        // Nobody poses the lids of somebody who stands still, so what they were like is kept.
        Vector3 openPosition_, shownPosition_;
        Turn openRotation_, shownRotation_;
    };

    bool UseCustomSettings = false;  // the others of this component, not those of the setup
    bool EnableAutoBlink = false;
    bool ForceFullBlink = false;  // keeps them closed

    void Members(MemberList& m) override;
    void OnCreated() override { ApplyDefaultsIfRequired(); }
    void OnEnabled() override;
    void OnDisabled() override;
    void OnCharacterRebuilt() override { ApplyDefaultsIfRequired(); }

    void StartBlink();  // from its beginning, also when one is going on
    bool IsBlinking() const { return blinkFiber_ && !blinkFiber_->IsTerminated(); }
    bool IsPlayingAutoBlinkableAnimation() const;
    void ApplyBlinkBones(float delta);  // 0: as they are posed, 1: closed

private:
    void ApplyDefaultsIfRequired();
    void UpdateEndOfFrame();
    void WaitForNext();

    std::string autoBlinkAnimationFilter_ = "idle";
    std::vector<BoneOverrideData> blinkBoneData_;
    Curve blinkAnimation_;
    float autoblinkMinTime_ = 0.2f, autoblinkMaxTime_ = 1.5f;  // seconds between two

    Connection endOfFrame_;
    std::unique_ptr<Fiber> blinkFiber_;
    float timeUntilAutoBlink_ = 0;
};
