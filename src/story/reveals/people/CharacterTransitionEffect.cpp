#include "CharacterTransitionEffect.h"

#include "engine/motion/particles.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/time/clock.h"
#include "story/characters/model/CharacterVisualizer.h"
#include "story/customizables/people/HairColourVisualizer.h"

#include <algorithm>

void CharacterTransitionEffect::Members(MemberList& m) {
    CharacterAttachment::Members(m);
    m("revealOverlayAnimation", revealOverlayAnimation_);
    m("revealOverlayDuration", revealOverlayDuration_);
}

void CharacterTransitionEffectParticles::Members(MemberList& m) {
    CharacterTransitionEffect::Members(m);
    m("preSwapDuration", preSwapDuration_);
    m("forceDefaultRotation", forceDefaultRotation_);
}

void CharacterTransitionEffectParticles::FollowBones() {
    CharacterTransitionEffect::FollowBones();
    for (const Ref<Node>& upright : forceDefaultRotation_)
        if (upright) upright->rotation = {};
}

Routine CharacterTransitionEffectParticles::PlayPreSwapAnimation() {
    Owner().Call("Play");  // plays its sound
    const auto all = Owner().FindAllBelow<Particles>();
    for (Particles* const particles : all) particles->Play();
    if (preSwapDuration_ <= 0) {
        preSwapDuration_ = 0;
        for (const Particles* const one : all)
            preSwapDuration_ =
                std::max(preSwapDuration_, one->delay + one->length + one->lifetime.high);
    }
    co_yield FiberHelper::Wait(preSwapDuration_);
}

// Ends at once if the game's clock stands still.
Routine CharacterTransitionEffectParticles::PlayPostSwapAnimation() {
    const Ref<CharacterTransitionEffectParticles> self(*this);
    for (Particles* const particles : Owner().FindAllBelow<Particles>()) particles->Stop();
    for (double before = frameClock.time;; before = frameClock.time) {
        co_yield NextStep;
        if (!self || frameClock.time == before ||
            std::ranges::none_of(Owner().FindAllBelow<Particles>(), &Particles::IsAlive))
            co_return;
    }
}

// ---------------------------------------------------------------- the colour of hair
void HairColourParticles::OnCreated() {
    transitionEffect_ = Owner().Find<CharacterTransitionEffect>();
    if (transitionEffect_)
        effectStarted_ =
            transitionEffect_->EffectStarted.Connect([this] { TransitionEffectOnEffectStarted(); });
    TransitionEffectOnEffectStarted();
}

void HairColourParticles::TransitionEffectOnEffectStarted() const {
    const Node* person =
        transitionEffect_ ? transitionEffect_->RevealCharacterInstance.Get() : nullptr;
    if (!person)
        if (const auto* const visualizer = Owner().FindAbove<CharacterVisualizer>())
            person = &visualizer->Owner();
    const auto* const hair = person ? person->FindBelow<HairColourVisualizer>() : nullptr;
    const std::optional<HairColour> colour = hair ? hair->GetFXColour() : std::nullopt;
    if (!colour) return;
    for (const Ref<Particles>& one : particles_)
        if (one) one->tint = colour->baseColor;
}
