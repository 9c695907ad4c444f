// Moves one person: plays her animations, by name, and turns the bones that the program moves.
#pragma once
#include "CharacterAnimation.h"
#include "CharacterBoneParams.h"
#include "ICharacterReactionProvider.h"
#include "foundation/fibers/routine.h"

// What isn't known by its name is passed over, and the waiting routines end at once.
struct ICharacterAnimator {
    virtual ~ICharacterAnimator() = default;

    virtual bool Paused() const = 0;
    virtual void SetPaused(bool paused) = 0;  // she keeps the pose of this moment
    virtual const std::vector<CharacterAnimation>& Animations() const = 0;
    virtual void SetAnimations(std::vector<CharacterAnimation> animations) = 0;

    // Now, in place of all that the layer plays and has queued.
    virtual void PlayAnimation(std::string_view clipName, CharacterAnimationLayer layer,
                               const AnimationPlayback& how = {}) = 0;
    virtual Routine PlayAnimationAndWait(std::string clipName, CharacterAnimationLayer layer,
                                         AnimationPlayback how = {}) = 0;
    virtual void PlayReactionAnimation(std::string_view category, CharacterReactionType type) = 0;
    virtual Routine PlayReactionAnimationAndWait(std::string category,
                                                 CharacterReactionType type) = 0;
    virtual void QueueAnimation(std::string_view clipName, CharacterAnimationLayer layer,
                                const AnimationPlayback& how = {}) = 0;
    virtual void QueueDelay(CharacterAnimationLayer layer, float duration) = 0;

    // What she does when nothing else is asked of her; an empty one is the usual again.
    virtual std::string GetIdleAnimation(CharacterAnimationLayer layer) const = 0;
    virtual void SetIdleAnimationOverride(std::string animation, CharacterAnimationLayer layer) = 0;

    // Moves the lips, whatever the face shows.
    virtual void SetSpeaking(bool speaks) = 0;

    // Stopping takes the time it took to get there, or no time when it's instant.
    virtual void SetLookAt(std::shared_ptr<CharacterLookAtParams> lookAtParams) = 0;
    virtual void StopLookAt(std::string_view boneGroup, bool instant) = 0;
    virtual void StopLookAt(bool instant) = 0;
    virtual void SetBoneRotator(CharacterBoneRotatorParams rotatorParams) = 0;
    virtual void RemoveBoneRotator(std::string_view boneGroup) = 0;
    virtual void ClearAllBoneRotators() = 0;

    virtual Node* TryGetBone(std::string_view id) = 0;  // by its whole name in the tree
    virtual Node& GetRoot() = 0;

    virtual void Reset() = 0;  // as if she had just come
    virtual void SetNormalizedAnimationTime(float normalizedTime) = 0;
    // The main clips of what is queued end so many seconds from now.
    virtual void SetMainDurations(float duration) = 0;
};
