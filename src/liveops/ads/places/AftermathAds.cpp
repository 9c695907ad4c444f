/*
 * Offers a video after a won level and multiplies the coins that the level paid. In the sequence
 * chunk, Start creates the ads controller and listens for rewards, Finish waits for a running ad
 * and fades the button out, and CleanUp ends the offer. When rewards arrive, the claimer changes
 * the inventory and the reminder, and its result tells the chunk what to show in the view. The
 * tutorial condition follows the level session by itself, but uses the same test for normal
 * levels.
 */
#include "AftermathAds.h"

#include "AdPresenter.h"
#include "economy/items/IInventoryService.h"
#include "economy/items/InventoryItem.h"
#include "level/end/LevelCompletedRewardReminder.h"
#include "level/end/LevelCompletedViewWithSequences.h"
#include "level/session/ILevelSessionData.h"
#include "level/session/ILevelSessionEvents.h"
#include "liveops/entrypoints/IVisualReminders.h"
#include "mainflow/IRewardWidget.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "ui/views/tutorials/TutorialRegistries.h"

// Only levels of the normal type and difficulty offer to double their coins. Dreams never do.
static bool IsNormalLevel(const LevelPlayingContext& context) {
    return context.IsLevelTypeAFullMatch("normal") && context.IsDifficultyAFullMatch("normal") &&
           !FlowContextMatching::IsNightmareLevel(context);
}

// ---------------------------------------------------------------- the coins
LevelCompletedViewRewardClaimerResult LevelCompletedViewRewardClaimer::Claim(
    const std::vector<GameItemAmount>& rewards) {
    // Only the first reward counts, and its amount is a factor, not a number of coins. For other
    // rewards the result is unsuccessful and the inventory stays as it is.
    if (rewards.empty() ||
        rewards.front().id.item != RewardAdsOverrider::AFTERMATH_MULTIPLY_CURRENCY)
        return {};
    return Multiply(rewards.front().amount);
}

// Saves the coins together with the video, which is counted in this frame.
LevelCompletedViewRewardClaimerResult LevelCompletedViewRewardClaimer::Multiply(int multiplier) {
    const std::string item = InventoryItem::Coin;
    for (const auto& paid : visualReminders_.GetReminders<LevelCompletedRewardReminder>()) {
        if (paid->ItemId() != item) continue;
        // Adds only what goes beyond the level's own payment: for 50 coins and a multiplier of 2,
        // that is 50 * (2 - 1) = 50, and the reminder then says 100.
        inventory_.Add(item, paid->AddedAmount() * (multiplier - 1), "aftermathAds");
        KorvanePlayerPrefs::WriteAtFrameEnd();
        // Has to follow Add, which needs the old amount. The other way round, the same 50 coins
        // would add 100.
        paid->SetAddedAmount(paid->AddedAmount() * multiplier);
        return {true, item, multiplier, paid->Item().startAmount};
    }
    // Without a reminder for coins there is nothing to multiply, and the handler in Start leaves
    // the view alone.
    return {};
}

// ---------------------------------------------------------------- the offer
bool AftermathAdsSequenceChunk::ShouldSequenceRun(const LevelPlayingContext& context) {
    return IsNormalLevel(context);
}

// ads_ is null until Start has run, which counts as no delay.
bool AftermathAdsSequenceChunk::DelaysRewards() const { return ads_ && ads_->IsRunningAd(); }

Routine AftermathAdsSequenceChunk::Start(LevelCompletedViewElements& viewController) {
    LevelCompletedViewWithSequences& view = viewController.GetView();
    ads_ = viewControllerFactory_.CreateForSingleAd({.shouldFadeOutAfterRewardsReceived = true});
    // Connected before SetupView, so that no reward can arrive without a handler.
    rewardsReceived_ = ads_->RewardsReceived.Connect([this, &view](const auto& rewards) {
        const auto claimed = rewardClaimer_.Claim(rewards);
        if (!claimed.wasSuccessful) return;
        // Sets the counters back to the amount before the level: with 200 coins before and 50 from
        // the level, they show 200.
        for (IRewardWidget* const counter : view.FindRewardWidgets())
            if (counter->SupportsId(claimed.itemType)) counter->SetAmount(claimed.startAmount);
        view.UpdateVisualAdsReward(claimed.itemType, claimed.multiplier);
    });
    ads_->SetupView(view);
    co_return;
}

// Holds its own shared_ptr, so the controller stays alive during the waits even if the chunk lets
// go of it. Ends at once if Start never ran.
static Routine FadeOutAfterAds(std::shared_ptr<IRewardedAdsViewController> ads) {
    if (!ads || !ads->CurrentWidget()) co_return;
    co_yield ads->WaitForAnyRunningAds();
    // Fetched after the wait, because the widget may have been removed or replaced while the ad
    // was running.
    IRewardedAdsWidget* const widget = ads->CurrentWidget();
    if (!widget) co_return;
    widget->AnimateFadeOut();
    co_yield widget->WaitForAnimationToFinish();
}

Routine AftermathAdsSequenceChunk::Finish(LevelCompletedViewElements&, bool) {
    return FadeOutAfterAds(ads_);
}

void AftermathAdsSequenceChunk::CleanUp() {
    // The connection goes first, so that nothing raised during the controller's cleanup reaches
    // the handler.
    rewardsReceived_ = {};
    if (ads_) ads_->CleanUp();
}

// ---------------------------------------------------------------- the tutorial
AftermathAdsTutorialCondition::AftermathAdsTutorialCondition(const IAdsPresenter& adsPresenter,
                                                             ILevelSessionEvents& events)
    : adsPresenter_(adsPresenter),
      attemptStarted_(events.AttemptStarted.Connect(
          [this](const ILevelSessionData& session) { context_ = session.Context(); })),
      sessionEnded_(
          events.SessionEnded.Connect([this](const ILevelSessionData&) { context_.reset(); })) {}

// Outside an attempt context_ is empty, so it's tested before it's dereferenced, and the answer is
// false.
bool AftermathAdsTutorialCondition::CanRun() {
    return context_ && IsNormalLevel(*context_) &&
           adsPresenter_.CanShowAd(AdGroupContext::AFTERMATH);
}

AftermathAdsSystemComposer::AftermathAdsSystemComposer(
    IInventoryService& inventory, IVisualReminders& visualReminders,
    ILevelSessionEvents& sessionEvents, IAdsPresenter& adsPresenter,
    TutorialConditionRegistry& tutorialConditions)
    : rewardClaimer(inventory, visualReminders), tutorialCondition_(adsPresenter, sessionEvents) {
    tutorialConditions.Add(tutorialCondition_);
}
