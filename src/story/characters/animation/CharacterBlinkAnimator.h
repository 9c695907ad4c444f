// Makes a person blink: now and then, or when StartBlink is called.
//
//   CharacterBlinkAnimator: { enableAutoBlink: true }
//
// The settings for all people are in the template that LumoraCharactersSetup names.
#pragma once
#include "IUpdateableCharacterSetup.h"
#include "engine/node/component.h"
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/curve.h"
#include "foundation/values/quaternion.h"

#include <memory>

class CharacterAnimator;

class CharacterBlinkAnimator : public Component, public IUpdateableCharacterSetup {
public:
    // An eyelid, and its position and rotation when the eye is closed.
    struct BoneOverrideData {
        std::string BoneNameLookup;  // part of its name
        Vector3 LocalPositionOverride;
        Quaternion LocalRotationOverride;
        void Members(MemberList& m);

    private:
        friend class CharacterBlinkAnimator;
        Ref<Node> transform_;
        // If no clip moves the lids, nothing opens them again, so their open position and rotation
        // are kept here.
        Vector3 openPosition_, shownPosition_;
        Quaternion openRotation_, shownRotation_;
    };

    bool UseCustomSettings = false;  // uses the settings of this component, not the common ones
    bool EnableAutoBlink = false;
    bool ForceFullBlink = false;  // keeps the eyes closed

    void Members(MemberList& m) override;
    void OnCreated() override { ApplyDefaultsIfRequired(); }
    void OnEnabled() override;
    void OnDisabled() override;
    void OnCharacterRebuilt() override { ApplyDefaultsIfRequired(); }

    void StartBlink();  // starts again if the person is already blinking
    bool IsBlinking() const { return blinkFiber_ && !blinkFiber_->IsTerminated(); }
    bool IsPlayingAutoBlinkableAnimation() const;
    void ApplyBlinkBones(float delta);  // 0: as the clips have posed them, 1: closed

private:
    void ApplyDefaultsIfRequired();
    void UpdateEndOfFrame();
    void ScheduleNextBlink();

    std::string autoBlinkAnimationFilter_ = "idle";
    std::vector<BoneOverrideData> blinkBoneData_;
    Curve blinkAnimation_;
    float autoblinkMinTime_ = 0.2f, autoblinkMaxTime_ = 1.5f;  // seconds between blinks

    Connection endOfFrame_;
    std::unique_ptr<Fiber> blinkFiber_;
    float timeUntilAutoBlink_ = 0;
};
