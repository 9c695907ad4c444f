/*
 * Plays the arrival of a streak's rewards, their handing over and the departure, on one figure and
 * an optional character widget. The tier picks a record of animations, which is copied into a
 * static coroutine along with a Ref to the component, so that the routine can notice after a wait
 * that the component is gone. Arriving and giving both end with the character back in its body
 * animation. Moving out leaves it in the last one and doesn't wait.
 */
#include "WinStreakRewardDelivery.h"

#include "EntryOfTier.h"
#include "foundation/fibers/fiber_helper.h"
#include "story/widgets/CharacterWidget.h"

static constexpr float fadeInSeconds = 0.1f, fadeOutSeconds = 0.05f;  // for cross-fading

void WinStreakRewardDelivery::RewardDeliveryPivot::Members(MemberList& m) {
    m("id", id);
    m("pivot", pivot);
}

void WinStreakRewardDelivery::RewardDeliveryTierAnimations::Members(MemberList& m) {
    m("delayForCharacterAnimation", delayForCharacterAnimation);
    m("duration", duration);
    m("moveInAnimation", moveInAnimation);
    m("giveRewardsAnimation", giveRewardsAnimation);
    m("giveRewardsSounds", giveRewardsSounds);
}

void WinStreakRewardDelivery::Members(MemberList& m) {
    m("itemPositions", itemPositions_);
    m("skelda", skelda_);
    m("tierAnimations", tierAnimations_);
    m("moveInSound", moveInSound_);
    m("moveOutAnimation", moveOutAnimation_);
    m("delayBetweenGivingRewards", delayBetweenGivingRewards_);
    m("characterWidget", characterWidget_);
    m("characterMoveInAnimation", characterMoveInAnimation_);
    m("characterMoveOutAnimation", characterMoveOutAnimation_);
    m("characterRewardAnimation", characterRewardAnimation_);
    m("reactionTime", reactionTime_);
}

Node& WinStreakRewardDelivery::GetItemPosition(std::string_view item) const {
    // An id that isn't in the list gives the component's own node, so the item still has a place
    // to start from. Of two entries with the same id, the first counts.
    const auto found = std::ranges::find(itemPositions_, item, &RewardDeliveryPivot::id);
    return found == itemPositions_.end() ? Owner() : *found->pivot;
}

WinStreakRewardDelivery::RewardDeliveryTierAnimations WinStreakRewardDelivery::AnimationsOf(
    int tier) const {
    // Tiers count from 1 and the index from 0: tier 3 asks for index 2. Without an entry, the
    // default record has empty names, no sounds and zero times, so the figure isn't touched.
    const auto* const animations = EntryOfTier(tierAnimations_, tier - 1);
    return animations ? *animations : RewardDeliveryTierAnimations();
}

void WinStreakRewardDelivery::PlayCharacter(const std::string& animation,
                                            float crossFadeDuration) const {
    if (characterWidget_)
        characterWidget_->RequestAnimationChange({animation, "", crossFadeDuration});
}

void WinStreakRewardDelivery::ReturnToIdle() const {
    // Tested here as well as in PlayCharacter(), because the name of the body animation is read
    // from the widget before the call.
    if (characterWidget_) PlayCharacter(characterWidget_->BodyAnimation(), fadeInSeconds);
}

Routine WinStreakRewardDelivery::AnimateTier(int tier) {
    return PlayArrival(*this, AnimationsOf(tier));
}

Routine WinStreakRewardDelivery::PlayArrival(Ref<WinStreakRewardDelivery> delivery,
                                             RewardDeliveryTierAnimations animations) {
    const float untilIdle = animations.delayForCharacterAnimation;
    if (!animations.moveInAnimation.empty())
        delivery->skelda_->Play(0, animations.moveInAnimation, Loop::No);
    delivery->PlayCharacter(delivery->characterMoveInAnimation_, 0);
    if (delivery->moveInSound_) delivery->moveInSound_->Play();
    co_yield FiberHelper::Wait(untilIdle);
    // The component may be destroyed during the wait, so the Ref has to be tested before it's used
    // again.
    if (!delivery) co_return;
    delivery->ReturnToIdle();
    // The duration counts from the start of the arrival and includes the first wait: with a delay
    // of 0.5 and a duration of 2, 1.5 seconds are left. If the delay is the longer one, this wait
    // is 0, not negative.
    co_yield FiberHelper::Wait(std::max(0.0f, animations.duration - untilIdle));
}

Routine WinStreakRewardDelivery::AnimateGiveTierRewards(int tier) {
    return Give(*this, AnimationsOf(tier));
}

Routine WinStreakRewardDelivery::Give(Ref<WinStreakRewardDelivery> delivery,
                                      RewardDeliveryTierAnimations animations) {
    if (!animations.giveRewardsAnimation.empty())
        delivery->skelda_->Play(0, animations.giveRewardsAnimation, Loop::No);
    for (const Ref<SoundEffectTrigger>& sound : animations.giveRewardsSounds) sound->Play();
    delivery->PlayCharacter(delivery->characterRewardAnimation_, fadeInSeconds);
    co_yield FiberHelper::Wait(delivery->reactionTime_);
    if (delivery) delivery->ReturnToIdle();
}

Routine WinStreakRewardDelivery::AnimateMoveOut() {
    if (!moveOutAnimation_.empty()) skelda_->Play(0, moveOutAnimation_, Loop::No);
    PlayCharacter(characterMoveOutAnimation_, fadeOutSeconds);
    // An empty coroutine, called at once, gives the caller a Routine with nothing to wait for. The
    // method itself is no coroutine, so both animations are requested during the call.
    return [] -> Routine { co_return; }();
}
