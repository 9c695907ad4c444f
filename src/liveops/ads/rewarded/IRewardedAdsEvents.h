// Events about videos: begun, not watched to the end, and completed. Each has the id of the latest
// level session.
#pragma once
#include "foundation/events/event.h"

#include <string>

struct AdRewards;

struct RewardedAdPresentedDTO {
    std::string context, currentLevelAttemptSessionId;
};
struct RewardedAdFailedDTO {
    std::string context, currentLevelAttemptSessionId;
};
struct RewardedAdCompletedDTO {
    std::string context, currentLevelAttemptSessionId;
    const AdRewards& rewards;  // what the video pays, see AdRewards
};

struct IRewardedAdsEvents {
    virtual ~IRewardedAdsEvents() = default;
    Event<const RewardedAdCompletedDTO&> AdCompleted;
    Event<const RewardedAdFailedDTO&> AdFailed;
    Event<const RewardedAdPresentedDTO&> AdPresented;
};

struct IRewardedAdsSessionReader {
    virtual ~IRewardedAdsSessionReader() = default;
    // The id of the latest level session; empty before the first one.
    virtual const std::string& LevelAttemptSessionId() const = 0;
};

class RewardedAdsEvents : public IRewardedAdsEvents {
public:
    explicit RewardedAdsEvents(const IRewardedAdsSessionReader& session) : session_(session) {}

    void InvokeAdPresented(const std::string& context) const {
        AdPresented.Raise({context, session_.LevelAttemptSessionId()});
    }
    void InvokeAdFailed(const std::string& context) const {
        AdFailed.Raise({context, session_.LevelAttemptSessionId()});
    }
    void InvokeAdCompleted(const std::string& context, const AdRewards& rewards) const {
        AdCompleted.Raise({context, session_.LevelAttemptSessionId(), rewards});
    }

private:
    const IRewardedAdsSessionReader& session_;
};
