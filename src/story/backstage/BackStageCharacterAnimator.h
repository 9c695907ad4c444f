// Moves people backstage a little now and then, and makes them react after they were dressed. Put
// this next to the CharacterAnimator:
//
//   BackStageCharacterAnimator: { idleAnimationPool: ["yawn"], reactionAnimationPool: ["salute"] }
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/random/random.h"
#include "foundation/values/vector.h"
#include "story/characters/animation/AnimationNames.h"

class CharacterAnimator;
class CharacterCustomizationConfiguration;

class BackStageCharacterAnimator final : public ComponentLifecycleBroadcaster,
                                         public ICharacterAnimationUsageProvider {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;  // "PlayRandomReactionAnimation"
    void OnUpdate() override;

    void Init();
    std::string CharacterID() const;  // empty without a CharacterCustomizationConfiguration
    void SetRandomIdlesEnabled(bool enabled) { randomIdlesEnabled_ = enabled; }
    void PlayRandomReactionAnimation() { PlayRandom(reactionAnimationPool_); }

    std::vector<std::string> AnimationIds() const override;

private:
    void PlayRandom(const std::vector<std::string>& pool);

    std::vector<std::string> idleAnimationPool_, reactionAnimationPool_;
    Vector2 randomIdleTimerRange_{3, 10};  // seconds
    Ref<CharacterAnimator> characterAnimator_;
    Ref<CharacterCustomizationConfiguration> characterConfiguration_;
    bool randomIdlesEnabled_ = false;
    float idleWaitTime_ = -1;  // seconds until the next idle movement; below 0: not waiting
    SeededRandom random_{0};
};

class BackStageCharacterAnimatorHandler final
    : ComponentLifecycleHandler<BackStageCharacterAnimator> {
public:
    BackStageCharacterAnimatorHandler()
        : ComponentLifecycleHandler(InitializationTiming::Creation) {}

    void SetRandomIdlesEnabled(bool enabled) const;  // for all people
    void EnterWardrobeState() const { SetRandomIdlesEnabled(false); }
    // Pass the id of the person who was dressed.
    void ExitWardrobeState(const std::string& characterId) const;

private:
    void InitializeComponent(BackStageCharacterAnimator& animator) override;
    void TeardownComponent(BackStageCharacterAnimator& animator) override;
    std::vector<BackStageCharacterAnimator*> animators_;
};
