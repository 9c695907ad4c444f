// The videos of one place, for one view: it keeps the next one ready, shows it and says what it
// pays. It grants nothing.
#pragma once
#include "IRewardedAdsSequence.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

struct ShowRewardedAdResult {
    bool completed = false;
    bool hasMoreAdsToShow = false;        // another one is ready, whatever is left to be paid
    std::vector<GameItemAmount> rewards;  // what is due; after a failure, what would have been
};

struct IRewardedAdsController {
    virtual ~IRewardedAdsController() = default;
    virtual bool HasAdToShow() const = 0;
    virtual bool IsPreparingAd() const = 0;
    virtual void PrepareAdForContext() = 0;  // unless one is ready or on its way
    virtual IRewardedAdsSequence& GetAdsSequence() = 0;
    virtual const std::string& GetAdsContext() const = 0;
    virtual Routine ShowRewardedAd(EnumeratorResult<ShowRewardedAdResult> result) = 0;
};

struct IRewardedAdsFactory {
    virtual ~IRewardedAdsFactory() = default;
    // Never null: where nothing is offered, it never has a video.
    virtual std::shared_ptr<IRewardedAdsController> Create(const std::string& context) = 0;
};

// Places whose videos the game settles itself, whatever the configuration says.
struct IRewardedAdsOverrider {
    virtual ~IRewardedAdsOverrider() = default;
    virtual bool ShouldOverrideContext(const std::string& context) const = 0;
    virtual bool ShouldIgnoreContext(const std::string& context) const = 0;  // none at all
    virtual std::unique_ptr<IRewardedAdsSequence> GetRewardedAdsSequence(
        const std::string& context) const = 0;
};
