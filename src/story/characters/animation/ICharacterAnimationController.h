// Animates people by id. Does nothing if there is no animator for this person.
#pragma once
#include "ICharacterAnimator.h"

struct ICharacterAnimationController {
    virtual ~ICharacterAnimationController() = default;

    virtual void PlayAnimation(std::string_view characterId, std::string_view animationId,
                               CharacterAnimationLayer layer,
                               const AnimationPlayback& how = {}) = 0;
    virtual void QueueAnimation(std::string_view characterId, std::string_view animationId,
                                CharacterAnimationLayer layer,
                                const AnimationPlayback& how = {}) = 0;
    virtual Routine PlayAnimationAndWait(std::string characterId, std::string animationId,
                                         CharacterAnimationLayer layer,
                                         AnimationPlayback how = {}) = 0;
    virtual void PlayReactionAnimation(std::string_view characterId, std::string_view category,
                                       CharacterReactionType type) = 0;
    virtual Routine PlayReactionAnimationAndWait(std::string characterId, std::string category,
                                                 CharacterReactionType type) = 0;
    virtual void QueueDelay(std::string_view characterId, CharacterAnimationLayer layer,
                            float duration) = 0;

    virtual void SetSpeaking(std::string_view characterId, bool speaks) = 0;

    virtual void SetLookAt(std::string_view characterId,
                           std::shared_ptr<CharacterLookAtParams> lookAtParams) = 0;
    virtual void StopLookAt(std::string_view characterId, std::string_view boneId,
                            bool instant) = 0;
    virtual void StopLookAt(std::string_view characterId, bool instant) = 0;

    virtual void SetIdleAnimation(std::string_view characterId, std::string animationId,
                                  CharacterAnimationLayer layer) = 0;
    virtual std::string GetIdleAnimation(std::string_view characterId,
                                         CharacterAnimationLayer layer) const = 0;
    virtual void ResetIdleAnimation(std::string_view characterId,
                                    CharacterAnimationLayer layer) = 0;

    virtual void SetBoneRotator(std::string_view characterId,
                                CharacterBoneRotatorParams rotatorParams) = 0;
    virtual void RemoveBoneRotator(std::string_view characterId, std::string_view boneGroup) = 0;
    virtual void ClearAllBoneRotators(std::string_view characterId) = 0;

    virtual void PauseAnimator(std::string_view characterId, bool pause) = 0;
    virtual void PauseAllAnimators(bool pause) = 0;
    virtual void SetNormalizedAnimationTime(std::string_view characterId, float normalizedTime) = 0;
    // Sets the time for all people.
    virtual void SetNormalizedAnimationTime(float normalizedTime) = 0;
    virtual void SetMainDurations(std::string_view characterId, float duration) = 0;

    virtual Node* TryGetCharacterBone(std::string_view characterId, std::string_view boneId) = 0;
    virtual Node* TryGetCharacterRoot(std::string_view characterId) = 0;
};
