/*
 * Two controllers with the same interface: one plays the videos of a place, the other takes its
 * position when there is no offer, so callers need no null check. The real one keeps its progress
 * through the rewards in its own sequence, so that progress is lost with the object.
 */
#pragma once
#include "IRewardedAdsController.h"
#include "RewardedAdsSequences.h"
#include "foundation/fibers/fiber.h"

class RewardedAdsEvents;
struct IAdsPresenter;

// Owns its sequence but only refers to the presenter and the events, so both must outlive it.
class RewardedAdsController : public IRewardedAdsController {
public:
    // The longest time to wait for a video, in seconds.
    static constexpr float videoTimeout = 15;

    RewardedAdsController(std::string context, IAdsPresenter& adsPresenter,
                          const RewardedAdsEvents& events,
                          std::unique_ptr<IRewardedAdsSequence> sequence);

    bool HasAdToShow() const override;
    bool IsPreparingAd() const override { return !prepareAdFiber_.IsTerminated(); }
    void PrepareAdForContext() override;
    IRewardedAdsSequence& GetAdsSequence() override { return *sequence_; }
    const std::string& GetAdsContext() const override { return context_; }
    Routine ShowRewardedAd(EnumeratorResult<ShowRewardedAdResult> result) override;

private:
    Routine WaitForPreparedAd();
    Routine PrepareNextAd();
    ShowRewardedAdResult Finish(bool completed);

    const std::string context_;
    IAdsPresenter& adsPresenter_;
    const RewardedAdsEvents& events_;
    const std::unique_ptr<IRewardedAdsSequence> sequence_;
    // The second fiber waits half a second and then starts the first. Only the first counts for
    // IsPreparingAd.
    Fiber prepareAdFiber_, nextAdFiber_;
};

// For places that offer no videos.
class DummyRewardedAdsController : public IRewardedAdsController {
public:
    bool HasAdToShow() const override { return false; }
    bool IsPreparingAd() const override { return false; }
    void PrepareAdForContext() override {}
    IRewardedAdsSequence& GetAdsSequence() override { return emptySequence_; }
    const std::string& GetAdsContext() const override { return emptyContext_; }
    Routine ShowRewardedAd(EnumeratorResult<ShowRewardedAdResult> result) override;

private:
    // Has no terms, so it's completed from the start: its length of 0 is less than its current
    // term, 1.
    RewardedAdsSequence emptySequence_{{}};
    const std::string emptyContext_;
};
