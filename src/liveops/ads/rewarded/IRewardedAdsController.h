// Controls the videos of one place for one view: prepares the next one, shows it and returns its
// rewards. The caller must grant them.
#pragma once
#include "IRewardedAdsSequence.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

struct ShowRewardedAdResult {
    bool completed = false;
    bool hasMoreAdsToShow = false;        // another video is ready, even if it pays nothing
    std::vector<GameItemAmount> rewards;  // to grant, or if not completed, what the player missed
};

struct IRewardedAdsController {
    virtual ~IRewardedAdsController() = default;
    virtual bool HasAdToShow() const = 0;
    virtual bool IsPreparingAd() const = 0;
    virtual void PrepareAdForContext() = 0;  // does nothing if one is ready or being prepared
    virtual IRewardedAdsSequence& GetAdsSequence() = 0;
    virtual const std::string& GetAdsContext() const = 0;
    virtual Routine ShowRewardedAd(EnumeratorResult<ShowRewardedAdResult> result) = 0;
};

struct IRewardedAdsFactory {
    virtual ~IRewardedAdsFactory() = default;
    // Never null. If the place offers nothing, the controller never has a video.
    virtual std::shared_ptr<IRewardedAdsController> Create(const std::string& context) = 0;
};

// Lets the game decide on the videos of certain places, regardless of the "RewardedAds" section of
// the configuration.
struct IRewardedAdsOverrider {
    virtual ~IRewardedAdsOverrider() = default;
    virtual bool ShouldOverrideContext(const std::string& context) const = 0;
    virtual bool ShouldIgnoreContext(const std::string& context) const = 0;  // true: no videos
    virtual std::unique_ptr<IRewardedAdsSequence> GetRewardedAdsSequence(
        const std::string& context) const = 0;
};
