// Shows videos, and checks whether a place may show one.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <string>

struct ShowAdResult {
    bool completed = false;  // true if it was watched, so the reward is due
};

struct IAdsPresenter {
    virtual ~IAdsPresenter() = default;
    virtual void PrepareAds() = 0;  // can be called at any time, and repeatedly
    virtual bool IsPreparingAdsForContext(const std::string& context) const = 0;
    virtual bool CanShowAd(const std::string& context) const = 0;
    // Grant the reward in the same step in which this ends. It's then saved together with the
    // video's count.
    virtual Routine ShowAd(std::string context, EnumeratorResult<ShowAdResult> result) = 0;
};
