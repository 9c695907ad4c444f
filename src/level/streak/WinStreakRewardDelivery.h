// The character who brings the boosters of a streak, and what they come in. Higher tiers show more.
#pragma once
#include "engine/motion/figure.h"
#include "foundation/fibers/routine.h"
#include "story/media/SoundEffectTrigger.h"

class CharacterWidget;

class WinStreakRewardDelivery : public Component {
public:
    static constexpr auto path = "WinStreak/WinStreakRewardsDelivery";

    void Members(MemberList& m) override;

    float DelayBetweenGivingRewards() const { return delayBetweenGivingRewards_; }
    Node& GetItemPosition(std::string_view item) const;  // where the item starts to fly

    Routine AnimateTier(int tier);
    Routine AnimateGiveTierRewards(int tier);
    Routine AnimateMoveOut();

private:
    // One entry of the lookup in GetItemPosition(), which compares the id exactly.
    struct RewardDeliveryPivot {
        std::string id;
        Ref<Node> pivot;
        void Members(MemberList& m);
    };
    // What one tier plays. The default values also serve a tier without an entry.
    struct RewardDeliveryTierAnimations {
        // The delay is the time until the character leaves its move-in animation for idling, not
        // the time before it starts to move.
        float delayForCharacterAnimation = 0, duration = 0;  // seconds
        std::string moveInAnimation, giveRewardsAnimation;
        std::vector<Ref<SoundEffectTrigger>> giveRewardsSounds;
        void Members(MemberList& m);
    };

    RewardDeliveryTierAnimations AnimationsOf(int tier) const;
    void PlayCharacter(const std::string& animation, float crossFadeDuration) const;
    void ReturnToIdle() const;

    // Static and with its arguments by value, because a coroutine's frame outlives the call: the
    // copies stay valid across the waits, whatever happens to the component or its list.
    static Routine PlayArrival(Ref<WinStreakRewardDelivery> delivery,
                               RewardDeliveryTierAnimations animations);
    static Routine Give(Ref<WinStreakRewardDelivery> delivery,
                        RewardDeliveryTierAnimations animations);

    std::vector<RewardDeliveryPivot> itemPositions_;
    Ref<Figure> skelda_;
    // In the order of the tiers, with tier 1 first.
    std::vector<RewardDeliveryTierAnimations> tierAnimations_;
    Ref<SoundEffectTrigger> moveInSound_;
    std::string moveOutAnimation_;
    // Handed out by the getter; none of the routines here waits for it.
    float delayBetweenGivingRewards_ = 0;
    Ref<CharacterWidget> characterWidget_;  // may be null
    std::string characterMoveInAnimation_, characterMoveOutAnimation_, characterRewardAnimation_;
    // Seconds until the character returns to idle after a reward, and so the whole length of
    // Give().
    float reactionTime_ = 0;
};
