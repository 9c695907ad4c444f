/*
 * Declares a registry of animators by person, the handler that keeps it up to date, and the
 * controller that passes requests on to the animators in it. Handler and controller share no state
 * but the registry, so both must be given the same one for the controller to reach the handler's
 * people. The controller stores no animators itself, so registering or removing a person takes
 * effect with its next call.
 */
#pragma once
#include "CharacterAnimator.h"
#include "ComponentRegistry.h"
#include "ICharacterAnimationController.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"

struct IAnalytics;
struct IPauseController;

// The animators of people, by the person's id.
class CharacterAnimatorRegistry : public ComponentRegistry<ICharacterAnimator> {};

// The base is private, so the two overrides are reached through the lifecycle code and not by
// users of this class.
class CharacterAnimatorHandler final : ComponentLifecycleHandler<CharacterAnimator> {
public:
    // The timing ties registration to enabling and disabling, so a disabled person isn't meant to
    // be found by id.
    explicit CharacterAnimatorHandler(CharacterAnimatorRegistry& characterAnimatorRegistry)
        : ComponentLifecycleHandler(InitializationTiming::EnableDisable),
          characterAnimatorRegistry_(characterAnimatorRegistry) {}

private:
    void InitializeComponent(CharacterAnimator& component) override;
    void TeardownComponent(CharacterAnimator& component) override;
    CharacterAnimatorRegistry& characterAnimatorRegistry_;
};

// Code with a registry of its own, such as a small scene in a view, creates another controller.
class CharacterAnimationController final : public ICharacterAnimationController {
public:
    // The context identifies this controller in error reports.
    CharacterAnimationController(CharacterAnimatorRegistry& characterAnimatorRegistry,
                                 IPauseController& pauseController, IAnalytics& analytics,
                                 std::string context);

    // C++ takes a default argument from the static type, so this one applies to calls on the class
    // itself; calls through the interface use the interface's own default.
    void PlayAnimation(std::string_view characterId, std::string_view animationId,
                       CharacterAnimationLayer layer, const AnimationPlayback& how = {}) override;
    void QueueAnimation(std::string_view characterId, std::string_view animationId,
                        CharacterAnimationLayer layer, const AnimationPlayback& how = {}) override;
    // A coroutine, so the strings and the playback settings are passed by value, unlike in
    // PlayAnimation, which is done with its views when it returns.
    Routine PlayAnimationAndWait(std::string characterId, std::string animationId,
                                 CharacterAnimationLayer layer,
                                 AnimationPlayback how = {}) override;
    void PlayReactionAnimation(std::string_view characterId, std::string_view category,
                               CharacterReactionType type) override;
    Routine PlayReactionAnimationAndWait(std::string characterId, std::string category,
                                         CharacterReactionType type) override;
    void QueueDelay(std::string_view characterId, CharacterAnimationLayer layer,
                    float duration) override;

    void SetSpeaking(std::string_view characterId, bool speaks) override;

    void SetLookAt(std::string_view characterId,
                   std::shared_ptr<CharacterLookAtParams> lookAtParams) override;
    void StopLookAt(std::string_view characterId, std::string_view boneId, bool instant) override;
    void StopLookAt(std::string_view characterId, bool instant) override;

    // The name is passed by value so that it can be moved on to the animator.
    void SetIdleAnimation(std::string_view characterId, std::string animationId,
                          CharacterAnimationLayer layer) override;
    std::string GetIdleAnimation(std::string_view characterId,
                                 CharacterAnimationLayer layer) const override;
    void ResetIdleAnimation(std::string_view characterId, CharacterAnimationLayer layer) override;

    void SetBoneRotator(std::string_view characterId,
                        CharacterBoneRotatorParams rotatorParams) override;
    void RemoveBoneRotator(std::string_view characterId, std::string_view boneGroup) override;
    void ClearAllBoneRotators(std::string_view characterId) override;

    void PauseAnimator(std::string_view characterId, bool pause) override;
    void PauseAllAnimators(bool pause) override;
    void SetNormalizedAnimationTime(std::string_view characterId, float normalizedTime) override;
    void SetNormalizedAnimationTime(float normalizedTime) override;
    void SetMainDurations(std::string_view characterId, float duration) override;

    Node* TryGetCharacterBone(std::string_view characterId, std::string_view boneId) override;
    Node* TryGetCharacterRoot(std::string_view characterId) override;

private:
    // The one place where an id is turned into an animator. Callers must check for null. It can be
    // const and still return a mutable animator, because constness doesn't extend through the
    // registry reference.
    ICharacterAnimator* Find(std::string_view characterId) const {
        return characterAnimatorRegistry_.TryGetFromId(characterId);
    }
    void PauseControllerOnPauseStateChanged(bool paused);

    // Not owned; the registry and the analytics must outlive the controller.
    CharacterAnimatorRegistry& characterAnimatorRegistry_;
    IAnalytics& analytics_;
    const std::string context_;
    // Keep this member last: the callback uses the members above, so it must be connected after
    // they are initialized, and members are destroyed in reverse order.
    const Connection pauseStateChanged_;
};
