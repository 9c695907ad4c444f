/*
 * Registers a console command that plays a person's animation. Play finds the person's root
 * through the controller, then the animator on it, then the animation, and reports an error and
 * ends at the first of these steps that fails.
 */
#include "CharacterAnimationCommands.h"

#include "CharacterAnimator.h"
#include "ICharacterAnimationController.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"

CharacterAnimationCommands::CharacterAnimationCommands(
    Commands& commands, ICharacterAnimationController& animationController)
    : commands_(commands), animationController_(animationController) {
    // The callback captures this object, which must therefore exist for as long as the command can
    // be called.
    commands.Add("Characters.Play",
                 "Plays an animation of a person in the scene, and waits until it ends, unless it "
                 "loops",
                 {{"id"}, {"animation"}, {"layer"}},
                 [this](std::string id, std::string animation,
                        std::optional<CharacterAnimationLayer> layer) {
                     return Play(std::move(id), std::move(animation), layer);
                 });
}

// Takes its strings by value, because the coroutine still needs them after the caller's arguments
// are gone.
Routine CharacterAnimationCommands::Play(std::string id, std::string animation,
                                         std::optional<CharacterAnimationLayer> layer) {
    Node* const person = animationController_.TryGetCharacterRoot(id);
    auto* const animator = person ? person->Find<CharacterAnimator>() : nullptr;
    if (!animator) {
        commands_.Fail(Format("\"{0}\" isn't in the scene", id));
        co_return;
    }
    const CharacterAnimation* const known = animator->TryGetAnimation(animation);
    if (!known) {
        commands_.Fail(Format("{0} has no animation \"{1}\"", id, animation));
        co_return;
    }
    using enum CharacterAnimationLayer;
    // A layer given by the user wins; otherwise the animation's own flag decides.
    const auto on = layer.value_or(known->IsFaceLayer ? Secondary : Primary);
    const AnimationPlayback how{.crossFadeDuration = 0.3f};
    // A loop has no end to wait for, so it's started and the command finishes at once.
    if (known->MainClipIsLooping)
        animator->PlayAnimation(animation, on, how);
    else
        co_yield animator->PlayAnimationAndWait(animation, on, how);
}
