// Controls the skeleton on its node: what a person plays, in what order, and how they idle. Put it
// after the Model in the person's template:
//
//   CharacterAnimator: { defaultIdleAnimation: "idle", animations: [
//       { animationName: "wave", mainClipName: "wave" } ] }
//
// An idle animation must have the same name as its clip, otherwise it isn't played.
#pragma once
#include "AnimationNames.h"
#include "CharacterAnimationQueue.h"
#include "CharacterBoneOverrides.h"
#include "ICharacterAnimator.h"
#include "foundation/events/event.h"
#include "story/characters/loading/IResetOnPlaceCharacterComponent.h"
#include "story/stage/IMoveableMotionController.h"
#include "story/stage/Moveable.h"

#include <array>
#include <set>

class CharacterAnimationQueue;
class StrippedAnimationLoader;
struct ICharacterAnimationPostProcessor;

class CharacterAnimator : public Moveable,
                          public ICharacterAnimator,
                          public IResetOnPlaceCharacterComponent,
                          public ICharacterAnimationInfoProvider,
                          public ICharacterAnimationUsageProvider,
                          public IAnimationRenameHandler {
public:
    static constexpr float REACTIONS_CROSS_FADE_DURATION = 0.3f;
    // Must match blendTime in story/stage/MoveableMoveFlow.cpp, otherwise people slide when a walk
    // ends, or still move their legs after it.
    static constexpr float IDLE_ANIMATION_CROSS_FADE_DURATION = 0.3f;
    static constexpr float TRANSITION_TO_WALK_CROSS_FADE_DURATION = 0.1f;
    // Must match emptyState in engine/models/skeleton_animator.cpp, otherwise lips never stop
    // moving.
    static constexpr const char* EMPTY_STATE_NAME = "emptyAnimation";
    static constexpr const char* SPEAKING = "speak";  // the animation that moves the lips

    std::string DefaultIdleAnimation, DefaultFaceIdleAnimation = EMPTY_STATE_NAME;
    std::string DefaultMoveanimation;  // for walks that name no animation of this person

    ~CharacterAnimator() override;
    void Members(MemberList& m) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnUpdate() override { UpdateAnimations(); }
    void OnDisabled() override;

    // ---- ICharacterAnimator
    bool Paused() const override { return paused_; }
    void SetPaused(bool paused) override;
    const std::vector<CharacterAnimation>& Animations() const override { return animations_; }
    void SetAnimations(std::vector<CharacterAnimation> animations) override;

    void PlayAnimation(std::string_view clipName, CharacterAnimationLayer layer,
                       const AnimationPlayback& how = {}) override;
    Routine PlayAnimationAndWait(std::string clipName, CharacterAnimationLayer layer,
                                 AnimationPlayback how = {}) override;
    void PlayReactionAnimation(std::string_view category, CharacterReactionType type) override;
    Routine PlayReactionAnimationAndWait(std::string category, CharacterReactionType type) override;
    void QueueAnimation(std::string_view clipName, CharacterAnimationLayer layer,
                        const AnimationPlayback& how = {}) override;
    void QueueDelay(CharacterAnimationLayer layer, float duration) override;

    std::string GetIdleAnimation(CharacterAnimationLayer layer) const override;
    void SetIdleAnimationOverride(std::string animation, CharacterAnimationLayer layer) override;

    void SetLookAt(std::shared_ptr<CharacterLookAtParams> lookAtParams) override;
    void StopLookAt(std::string_view boneGroup, bool instant) override;
    void StopLookAt(bool instant) override { boneOverrides_->StopLookAt(instant); }
    void SetBoneRotator(CharacterBoneRotatorParams rotatorParams) override;
    void RemoveBoneRotator(std::string_view boneGroup) override;
    void ClearAllBoneRotators() override { boneOverrides_->ClearAllBoneRotators(); }

    Node* TryGetBone(std::string_view id) override { return bones_->FindBone(id); }
    Node& GetRoot() override { return Owner(); }
    void SetSpeaking(bool speaks) override;
    void Reset() override;
    void SetNormalizedAnimationTime(float normalizedTime) override;
    void SetMainDurations(float duration) override;

    // ---- not in ICharacterAnimator
    CharacterBones& Bones() { return *bones_; }
    std::vector<std::string> ActiveLookats() const { return boneOverrides_->ActiveLookAts(); }
    bool IsMoving() const { return animatingMoveableState_ != MoveableState::Idle; }
    bool IsIdling() const;  // on both layers
    bool IsSpeaking() const;
    // The name of the layer's animation, even if that's the idle one; empty during a delay, or if
    // nothing is playing.
    std::string GetCurrentAnimation(CharacterAnimationLayer layer) const;
    const CharacterAnimationQueue& Queue(CharacterAnimationLayer layer) const;

    bool HasAnimation(std::string_view name) const { return FindAnimation(name); }
    const CharacterAnimation* TryGetAnimation(std::string_view name);  // also loads its clips
    void PreloadAnimations(const std::vector<std::string>& animationIds);
    void ClearAnimationQueues();
    void ResetPlaybackSpeed();
    void RefreshAnimationPostProcessors();

    float GetAnimationDuration(std::string_view clipName) const override;
    std::vector<std::string> AnimationIds() const override;
    void HandleRenamedAnimation(const std::string& oldName, const std::string& newName) override;

private:
    using Layer = CharacterAnimationLayer;
    static Routine PlayAndWait(Ref<CharacterAnimator> self, std::string clipName, Layer layer,
                               AnimationPlayback how);
    static Routine ReactAndWait(Ref<CharacterAnimator> self, std::string category,
                                CharacterReactionType type);

    const CharacterAnimation* FindAnimation(std::string_view name) const;
    void PreloadQueuedAnimations();
    void UpdateAnimations();
    bool UpdateWalkAnimation();
    void StopWalkAnimationOnArrival();
    bool HasArrived(const MoveableMotion& motion) const;
    void PlayMoveAnimation(MoveableMotion& motion);
    void QueueNextWalkCycle(const MoveableMotion& motion);
    const CharacterAnimation* FindWalkAnimation(const MoveableMotion& motion);
    const std::string& IdleAnimationOf(Layer layer) const;
    void UpdateIdle(Layer layer);
    float IdleStartFraction(float clipLength) const;
    void UpdateEndOfFrame();
    using PostProcessors = std::vector<Ref<ICharacterAnimationPostProcessor>>;
    void PostProcess(const PostProcessors& all) const;

    CharacterAnimationQueue& QueueOf(Layer layer) { return queues_[std::size_t(layer)]; }

    // From the template.
    std::vector<CharacterAnimation> animations_;
    std::vector<LookAtConfig> lookAtConfigs_;

    // Set by OnCreated.
    SkeletonAnimator* skeleton_ = nullptr;
    StrippedAnimationLoader* clips_ = nullptr;  // null: the skeleton has all clips
    std::unique_ptr<CharacterBones> bones_;
    std::unique_ptr<CharacterBoneOverrides> boneOverrides_;
    std::vector<CharacterAnimationQueue> queues_;
    PostProcessors animationPostProcessors_;
    // Those of attachments. They run after the attachments have followed the bones.
    PostProcessors attachmentPostProcessors_;
    Connection endOfFrame_, attachmentStep_;

    int creationIndex_ = 0;  // how many people were created before this one
    bool paused_ = false;
    std::set<std::string> animationsToPreload_;
    std::array<std::string, 2> idleOverrides_, shownIdles_;  // by layer
    MoveableState animatingMoveableState_ = MoveableState::Idle;
};
