// Plays around a person while their look changes. It follows the bones, like everything that people
// wear:
//
//   CharacterTransitionEffectParticles: { preSwapDuration: 1.2, revealOverlayAnimation:
//   "FromMiddle" }, children: { Head_M: { children: { Sparks: { Particles: { … } } } } }
#pragma once
#include "engine/motion/particles.h"
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"
#include "story/characters/model/CharacterAttachment.h"
#include "story/reveals/RevealOverlayAnimation.h"

class CharacterTransitionEffect : public CharacterAttachment {
public:
    void Members(MemberList& m) override;

    // None: the old look disappears at once.
    ::RevealOverlayAnimation RevealOverlayAnimation() const { return revealOverlayAnimation_; }
    float RevealOverlayDuration() const { return revealOverlayDuration_; }

    Event<> EffectStarted;  // the person has the new look, which may still be covered
    void InvokeEffectStarted() const { EffectStarted.Raise(); }
    Ref<Node> RevealCharacterInstance;  // the copy with the old look

    virtual Routine PlayPreSwapAnimation() = 0;   // plays while the old look disappears
    virtual Routine PlayPostSwapAnimation() = 0;  // plays until nothing is left of the effect

private:
    ::RevealOverlayAnimation revealOverlayAnimation_ = ::RevealOverlayAnimation::Dissolve;
    float revealOverlayDuration_ = 2;
};

class CharacterTransitionEffectParticles final : public CharacterTransitionEffect {
public:
    void Members(MemberList& m) override;
    Routine PlayPreSwapAnimation() override;
    Routine PlayPostSwapAnimation() override;

protected:
    void FollowBones() override;

private:
    float preSwapDuration_ = 2;  // 0 or less: as long as the longest particles
    std::vector<Ref<Node>> forceDefaultRotation_;
};

// Gives particles the colour of the person's hair: the old colour if the old look is wiped away, or
// the new one if it disappears at once.
class HairColourParticles final : public Component {
public:
    void Members(MemberList& m) override { m("particleSystemsToApplyTo", particles_); }
    void OnCreated() override;

private:
    void TransitionEffectOnEffectStarted() const;

    std::vector<Ref<class Particles>> particles_;
    Ref<CharacterTransitionEffect> transitionEffect_;
    Connection effectStarted_;
};
