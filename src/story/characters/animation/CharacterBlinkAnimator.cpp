/*
 * Blinks by blending the eyelid bones between their open pose and a closed one. OnEnabled picks a
 * random delay, and UpdateEndOfFrame counts it down and calls StartBlink, which has a fiber run
 * the blink curve through ApplyBlinkBones. It depends on the CharacterAnimator on the same node
 * for the bones and the name of the current animation, and does nothing at the end of the frame
 * without one.
 */
#include "CharacterBlinkAnimator.h"

#include "CharacterAnimator.h"
#include "engine/node/find_original.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/random/random.h"
#include "foundation/text/strings.h"
#include "foundation/time/clock.h"
#include "story/characters/model/EndOfFrameSteps.h"
#include "story/characters/model/LumoraCharactersSetup.h"

void CharacterBlinkAnimator::BoneOverrideData::Members(MemberList& m) {
    m("boneNameLookup", BoneNameLookup);
    m("localPositionOverride", LocalPositionOverride);
    m("localRotationOverride", LocalRotationOverride);
}

void CharacterBlinkAnimator::Members(MemberList& m) {
    m("autoBlinkAnimationFilter", autoBlinkAnimationFilter_);
    m("useCustomSettings", UseCustomSettings);
    m("blinkBoneData", blinkBoneData_);
    m("blinkAnimation", blinkAnimation_);
    m("autoblinkMinTime", autoblinkMinTime_);
    m("autoblinkMaxTime", autoblinkMaxTime_);
    m("enableAutoBlink", EnableAutoBlink);
}

// Copies the common settings over this component's own, except EnableAutoBlink, which remains a
// choice for each person. If the common template can't be found, the component keeps its values.
void CharacterBlinkAnimator::ApplyDefaultsIfRequired() {
    const TemplatePath& setup = LumoraCharactersSetup::Get().defaultBlinkSetup;
    if (UseCustomSettings || !setup) return;
    Node* const original = FindOriginal(setup);
    const auto* const usual = original ? original->Find<CharacterBlinkAnimator>() : nullptr;
    if (!usual) return;
    blinkBoneData_ = usual->blinkBoneData_;
    blinkAnimation_ = usual->blinkAnimation_;
    autoblinkMinTime_ = usual->autoblinkMinTime_;
    autoblinkMaxTime_ = usual->autoblinkMaxTime_;
    autoBlinkAnimationFilter_ = usual->autoBlinkAnimationFilter_;
}

// Even the first delay is random, so that people who are placed together don't blink together.
void CharacterBlinkAnimator::OnEnabled() {
    ScheduleNextBlink();
    if (auto* const steps = Owner().Find<EndOfFrameSteps>())
        endOfFrame_ =
            steps->EventOf(EndOfFrameSteps::Blinking).Connect([this] { UpdateEndOfFrame(); });
}

void CharacterBlinkAnimator::OnDisabled() { endOfFrame_ = {}; }

void CharacterBlinkAnimator::ScheduleNextBlink() {
    timeUntilAutoBlink_ = VellumRandom().RangeFloat(autoblinkMinTime_, autoblinkMaxTime_);
}

void CharacterBlinkAnimator::StartBlink() {
    // Comes before the check for an empty curve, so that a missing curve doesn't bring the timer
    // back here on every frame.
    ScheduleNextBlink();
    if (blinkAnimation_.Empty()) return;
    // The fiber is stepped by UpdateEndOfFrame, so the lids move at the blinking step of the
    // frame.
    if (!blinkFiber_) blinkFiber_ = std::make_unique<Fiber>(FiberBucket::Manual);
    blinkFiber_->Start(FiberAnimation::Animate(blinkAnimation_.Duration(), blinkAnimation_,
                                               [this](float closed) { ApplyBlinkBones(closed); }));
}

void CharacterBlinkAnimator::UpdateEndOfFrame() {
    if (!Owner().Find<CharacterAnimator>()) return;
    if (IsBlinking()) {
        blinkFiber_->Step();
    } else if (EnableAutoBlink) {
        timeUntilAutoBlink_ -= frameClock.step;
        // If the time runs out during another animation, it stays below zero and the blink follows
        // as soon as a suitable one plays.
        if (timeUntilAutoBlink_ <= 0 && IsPlayingAutoBlinkableAnimation()) StartBlink();
    }
    // Comes last, so it also overrides a blink in progress.
    if (ForceFullBlink) ApplyBlinkBones(1);
}

bool CharacterBlinkAnimator::IsPlayingAutoBlinkableAnimation() const {
    const auto* const animator = Owner().Find<CharacterAnimator>();
    if (!animator) return false;
    const std::string playing = animator->GetCurrentAnimation(CharacterAnimationLayer::Primary);
    // A filter of "idle" accepts "Idle_sitting" as well.
    return !playing.empty() && ContainsIgnoringCase(playing, autoBlinkAnimationFilter_);
}

void CharacterBlinkAnimator::ApplyBlinkBones(float delta) {
    for (BoneOverrideData& lid : blinkBoneData_) {
        // The bone is looked up on first use, and again if it has since been destroyed.
        if (!lid.transform_)
            if (auto* const animator = Owner().Find<CharacterAnimator>())
                lid.transform_ = animator->Bones().TryBoneSearch(lid.BoneNameLookup);
        Node* const bone = lid.transform_.Get();
        if (!bone) continue;
        // A bone that still has the values written last time wasn't moved by a clip, so the stored
        // open pose remains valid. Otherwise the new pose counts as open. Without this check, a
        // half-closed lid would become the open pose of the next frame and the eye would never
        // fully open again.
        if (bone->position != lid.shownPosition_ || bone->rotation != lid.shownRotation_) {
            lid.openPosition_ = bone->position;
            lid.openRotation_ = bone->rotation;
        }
        bone->position = lid.shownPosition_ =
            Slerp(lid.openPosition_, lid.LocalPositionOverride, delta);
        bone->rotation = lid.shownRotation_ =
            Slerp(lid.openRotation_, lid.LocalRotationOverride, delta);
    }
}
