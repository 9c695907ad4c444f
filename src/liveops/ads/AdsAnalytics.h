// Sends the analytics events about ads.
#pragma once
#include "IRewardedVideoAnalytics.h"
#include "TransactionIdProvider.h"

struct IAnalytics;

// Keeps no state of its own. The ids that link its three events are in transactionIds_, looked up
// by adGroupContext, so videos of different places don't mix.
class RewardedVideoAnalytics : public IRewardedVideoAnalytics {
public:
    RewardedVideoAnalytics(IAnalytics& analytics, TransactionIdProvider& transactionIds)
        : analytics_(analytics), transactionIds_(transactionIds) {}
    void LogVideoImpression(const RewardedVideoParameters& data, const std::string& adProvider,
                            const std::string& uniqueIdentifier) override;
    void LogVideoCompleted(const RewardedVideoParameters& data, const std::string& adProvider,
                           const std::string& uniqueIdentifier,
                           const std::string& forceCloseReason) override;
    void LogVideoPlacementDisplayed(const RewardedVideoParameters& data) override;

private:
    IAnalytics& analytics_;
    // Held by reference, so it must outlive this object. AdsSystemComposer gives the same provider
    // to InterstitialAnalytics.
    TransactionIdProvider& transactionIds_;
};

// InterstitialPresenter reports through this interface, from inside the callbacks it gives to the
// ad's provider.
struct IInterstitialAnalytics {
    virtual ~IInterstitialAnalytics() = default;
    virtual void LogInterstitialImpression(const std::string& adProvider,
                                           const std::string& uniqueIdentifier) = 0;
    virtual void LogInterstitialCompleted(const std::string& adProvider,
                                          const std::string& uniqueIdentifier,
                                          bool didForceClose) = 0;
};

class InterstitialAnalytics : public IInterstitialAnalytics {
public:
    // The key for the transaction ids of all full-screen ads, which have no place of their own. It
    // must differ from the places of rewarded videos, since both kinds share one provider: a video
    // under the same key would clear or replace the id.
    static constexpr auto CONTEXT = "Interstitial";

    InterstitialAnalytics(IAnalytics& analytics, TransactionIdProvider& transactionIds)
        : analytics_(analytics), transactionIds_(transactionIds) {}
    void LogInterstitialImpression(const std::string& adProvider,
                                   const std::string& uniqueIdentifier) override;
    void LogInterstitialCompleted(const std::string& adProvider,
                                  const std::string& uniqueIdentifier, bool didForceClose) override;

private:
    IAnalytics& analytics_;
    TransactionIdProvider& transactionIds_;
};
