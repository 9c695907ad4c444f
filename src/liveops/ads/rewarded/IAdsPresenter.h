// The game's side of videos: whether a place may show one, and showing it.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <string>

struct ShowAdResult {
    bool completed = false;  // it was watched: the reward is due
};

struct IAdsPresenter {
    virtual ~IAdsPresenter() = default;
    virtual void PrepareAds() = 0;  // at any time, and as often as one likes
    virtual bool IsPreparingAdsForContext(const std::string& context) const = 0;
    virtual bool CanShowAd(const std::string& context) const = 0;
    // What is granted in the step in which this ends reaches the disk together with the video's
    // count, so don't wait before you grant.
    virtual Routine ShowAd(std::string context, EnumeratorResult<ShowAdResult> result) = 0;
};
