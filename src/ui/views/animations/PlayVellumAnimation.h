// Plays a clip of the target's ClipPlayer, if it has one.
#pragma once
#include "engine/motion/animation_logic.h"
#include "engine/motion/clip_player.h"
#include "foundation/fibers/fiber_helper.h"

// An empty clip ends the animation at once, before the delay, so the target isn't switched off
// then.
struct PlayVellumAnimation : SceneObjectAnimation {
    void Members(MemberList& m) override {
        m("delay", delay, "Seconds. The target is switched off until then");
        m("clip", animationClip);
    }
    float delay = 0;
    std::string animationClip;
};

// Finds the player, sits out the delay with the target switched off, then starts the clip and
// checks it once in each step. It ends when the clip does, or when the player is gone.
struct PlayVellumAnimationLogic : SceneObjectAnimationLogicBase<PlayVellumAnimation> {
    Routine AnimateLogic(AnimationContext context, Ref<PlayVellumAnimation> animation) override {
        const Ref<ClipPlayer> player = context.target->Find<ClipPlayer>();
        // Copied before the wait, so the name doesn't depend on the animation component
        // afterwards.
        const std::string clip = animation->animationClip;
        if (!player || clip.empty()) co_return;
        if (const float delay = animation->delay; delay > 0) {
            context.target->SetActive(false);
            co_yield FiberHelper::Wait(delay);
            context.target->SetActive(true);
        }
        player->Play(clip);
        while (player && player->IsPlaying()) co_yield NextStep;
    }
};
