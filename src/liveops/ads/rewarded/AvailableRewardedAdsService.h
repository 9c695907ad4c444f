// Decides whether a place offers videos now, and what they pay.
#pragma once
#include "IRewardedAdsSequence.h"
#include "boot/configuration/IConfigGetter.h"

class RewardedAdsPersistence;
struct IMainProgressionModel;
struct IRewardedAdsSessionReader;
struct RewardedAdsConfig;

struct ILevelAttemptsCounterForAds {
    virtual ~ILevelAttemptsCounterForAds() = default;
    virtual int GetAttemptsOnCurrentLevel() const = 0;
};

struct IAvailableRewardedAdsService {
    virtual ~IAvailableRewardedAdsService() = default;
    // Null if there is no offer now. If the random draw decides against an offer, the call counts
    // as a video that was shown. So only call this when the player would see the offer.
    virtual std::unique_ptr<IRewardedAdsSequence> GetAvailableRewardedAdsSequence(
        const std::string& context) = 0;
    // Only checks the configuration and the player's progress.
    virtual bool HasAvailableSequenceForAnyContext() const = 0;
};

class AvailableRewardedAdsService : public IAvailableRewardedAdsService {
public:
    AvailableRewardedAdsService(const IConfigGetter<RewardedAdsConfig>& config,
                                const IMainProgressionModel& progression,
                                RewardedAdsPersistence& persistence,
                                const IRewardedAdsSessionReader& session,
                                const ILevelAttemptsCounterForAds& attempts)
        : config_(config),
          progression_(progression),
          persistence_(persistence),
          session_(session),
          attempts_(attempts) {}

    std::unique_ptr<IRewardedAdsSequence> GetAvailableRewardedAdsSequence(
        const std::string& context) override;
    bool HasAvailableSequenceForAnyContext() const override;

private:
    const IConfigGetter<RewardedAdsConfig>& config_;
    const IMainProgressionModel& progression_;
    RewardedAdsPersistence& persistence_;
    const IRewardedAdsSessionReader& session_;
    const ILevelAttemptsCounterForAds& attempts_;
};
