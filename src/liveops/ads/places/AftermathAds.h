// After winning a level, players can watch a video to double its coins.
#pragma once
#include "level/end/ILevelCompletedSequence.h"
#include "level/session/LevelPlayingContext.h"
#include "liveops/ads/rewarded/view/IRewardedAdsViewController.h"
#include "ui/views/tutorials/ITutorialCondition.h"

#include <optional>

struct IAdsPresenter;
struct IInventoryService;
struct ILevelSessionEvents;
struct IVisualReminders;
struct TutorialConditionRegistry;

// If wasSuccessful is false, the other fields keep their defaults and mustn't be used.
struct LevelCompletedViewRewardClaimerResult {
    bool wasSuccessful = false;
    std::string itemType;
    int multiplier = 0;
    int startAmount = 0;  // the player's amount before the level's reward
};

// Changes the inventory and the reminder but never the view, which AftermathAdsSequenceChunk
// updates from the result.
class LevelCompletedViewRewardClaimer {
public:
    LevelCompletedViewRewardClaimer(IInventoryService& inventory, IVisualReminders& visualReminders)
        : inventory_(inventory), visualReminders_(visualReminders) {}
    LevelCompletedViewRewardClaimerResult Claim(const std::vector<GameItemAmount>& rewards);

private:
    // The multiplier is the whole factor, not the extra part: 2 adds the level's coins once more,
    // and 1 adds nothing.
    LevelCompletedViewRewardClaimerResult Multiply(int multiplier);

    IInventoryService& inventory_;
    IVisualReminders& visualReminders_;
};

// Expects Start, then Finish, then CleanUp. The last two also work on a chunk that was never
// started.
class AftermathAdsSequenceChunk : public ILevelCompletedSequenceWithRewards {
public:
    AftermathAdsSequenceChunk(IRewardedAdsViewControllerFactory& viewControllerFactory,
                              LevelCompletedViewRewardClaimer& rewardClaimer)
        : viewControllerFactory_(viewControllerFactory), rewardClaimer_(rewardClaimer) {}

    // Empty, because the extra coins depend on a video that hasn't been watched yet. They reach
    // the view through the handler in Start.
    std::map<std::string, int> GetVisualRewards() override { return {}; }
    bool FinishAutomatically() const override { return false; }
    bool ShouldSequenceRun(const LevelPlayingContext& context) override;
    // True only while an ad is running. An offer that is merely visible doesn't hold the rewards
    // back.
    bool DelaysRewards() const override;
    Routine BlockShowingInputOptions(LevelCompletedViewElements&) override { co_return; }
    Routine Start(LevelCompletedViewElements& viewController) override;
    Routine Finish(LevelCompletedViewElements& viewController, bool isLastSequence) override;
    void CleanUp() override;

private:
    IRewardedAdsViewControllerFactory& viewControllerFactory_;
    LevelCompletedViewRewardClaimer& rewardClaimer_;
    // Shared with the routine that Finish returns, which may still be waiting for an ad.
    std::shared_ptr<IRewardedAdsViewController> ads_;
    Connection rewardsReceived_;
};

class AftermathAdsTutorialCondition : public ITutorialCondition {
public:
    AftermathAdsTutorialCondition(const IAdsPresenter& adsPresenter, ILevelSessionEvents& events);
    std::string_view Id() const override { return "Ads/LevelCompletedView"; }
    bool CanRun() override;

private:
    const IAdsPresenter& adsPresenter_;
    std::optional<LevelPlayingContext> context_;  // of the current attempt
    // Both handlers write to context_, which is declared first and so is destroyed after them.
    const Connection attemptStarted_, sessionEnded_;
};

class AftermathAdsSystemComposer {
public:
    AftermathAdsSystemComposer(IInventoryService& inventory, IVisualReminders& visualReminders,
                               ILevelSessionEvents& sessionEvents, IAdsPresenter& adsPresenter,
                               TutorialConditionRegistry& tutorialConditions);
    // Public, because RegisterAdPlaces provides it to the sequence chunk.
    LevelCompletedViewRewardClaimer rewardClaimer;

private:
    // Reached through the registry, to which the constructor adds it. Its handlers hold its
    // address, so this object has to stay where it was built.
    AftermathAdsTutorialCondition tutorialCondition_;
};
