// Moves one person: plays animations by name, and turns code bones.
#pragma once
#include "CharacterAnimation.h"
#include "CharacterBoneParams.h"
#include "ICharacterReactionProvider.h"
#include "foundation/fibers/routine.h"

// Unknown names are ignored. PlayAnimationAndWait then waits for whatever the layer is already
// playing.
struct ICharacterAnimator {
    virtual ~ICharacterAnimator() = default;

    virtual bool Paused() const = 0;
    virtual void SetPaused(bool paused) = 0;  // the person keeps the current pose
    virtual const std::vector<CharacterAnimation>& Animations() const = 0;
    virtual void SetAnimations(std::vector<CharacterAnimation> animations) = 0;

    // Replaces the layer's current animation and its queue. The current animation may play its out
    // clip first.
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

    // The idle animation plays while nothing else does. An empty override restores the default.
    virtual std::string GetIdleAnimation(CharacterAnimationLayer layer) const = 0;
    virtual void SetIdleAnimationOverride(std::string animation, CharacterAnimationLayer layer) = 0;

    // Moves the lips, whatever the face shows.
    virtual void SetSpeaking(bool speaks) = 0;

    // StopLookAt takes as long as turning to the target, unless it's instant.
    virtual void SetLookAt(std::shared_ptr<CharacterLookAtParams> lookAtParams) = 0;
    virtual void StopLookAt(std::string_view boneGroup, bool instant) = 0;
    virtual void StopLookAt(bool instant) = 0;
    virtual void SetBoneRotator(CharacterBoneRotatorParams rotatorParams) = 0;
    virtual void RemoveBoneRotator(std::string_view boneGroup) = 0;
    virtual void ClearAllBoneRotators() = 0;

    virtual Node* TryGetBone(std::string_view id) = 0;  // by its full name
    virtual Node& GetRoot() = 0;

    virtual void Reset() = 0;  // as if the person had just been placed
    virtual void SetNormalizedAnimationTime(float normalizedTime) = 0;
    // Makes the first main clip in each queue end about this many seconds from now, unless it's
    // over before that. A loop without a custom duration only ends if something is queued after it.
    virtual void SetMainDurations(float duration) = 0;
};
