/*
 * Turns what happens to an ad into an analytics event, fills it in and logs it at once. The events
 * of one ad are tied together by a transaction id, kept per context in the shared
 * TransactionIdProvider. For a rewarded video the id is created when its button appears, read for
 * the impression and the completion, and then cleared. A full-screen ad has no button event, so
 * its id is created at the impression.
 */
#include "AdsAnalytics.h"

#include "AdsEvents.h"
#include "IRewardedVideoPresenter.h"
#include "analytics/events/IAnalytics.h"

// Some providers don't identify their ads. The events then have no id, instead of an empty one.
static std::optional<std::string> NoneIfEmpty(const std::string& uniqueIdentifier) {
    return uniqueIdentifier.empty() ? std::nullopt : std::optional(uniqueIdentifier);
}

// ---------------------------------------------------------------- rewarded videos
static void FillIn(RewardedVideoBasicEvent& event, const RewardedVideoParameters& data,
                   const std::string& adProvider, const std::string& uniqueIdentifier) {
    // TransactionId isn't set here. It's a required member, so each caller must set it itself.
    event.Location = data.adGroupContext.value;
    event.Rewards = data.rewards;
    event.AdProvider = adProvider;
    event.UniqueIdentifier = NoneIfEmpty(uniqueIdentifier);
    event.AdsContext = data.context;
}

void RewardedVideoAnalytics::LogVideoImpression(const RewardedVideoParameters& data,
                                                const std::string& adProvider,
                                                const std::string& uniqueIdentifier) {
    RewardedVideoImpressionEvent event;
    FillIn(event, data, adProvider, uniqueIdentifier);
    event.TransactionId = transactionIds_.GetTransactionId(data.adGroupContext);
    analytics_.LogEvent(event);
}

void RewardedVideoAnalytics::LogVideoCompleted(const RewardedVideoParameters& data,
                                               const std::string& adProvider,
                                               const std::string& uniqueIdentifier,
                                               const std::string& forceCloseReason) {
    RewardedVideoCompletedEvent event;
    FillIn(event, data, adProvider, uniqueIdentifier);
    event.TransactionId = transactionIds_.GetTransactionId(data.adGroupContext);
    // An empty reason is passed on as it is, since ForceClose is required and empty means a normal
    // close.
    event.ForceClose = forceCloseReason;
    analytics_.LogEvent(event);
    // The id must be read above before it's cleared here, or the completion would lose its link to
    // the impression.
    transactionIds_.Clear(data.adGroupContext);
}

void RewardedVideoAnalytics::LogVideoPlacementDisplayed(const RewardedVideoParameters& data) {
    RewardedVideoPlacementDisplayedEvent event;
    event.Location = data.adGroupContext.value;
    event.Rewards = data.rewards;
    // Starts a new id for this place, which the impression and the completion then look up with
    // the same adGroupContext.
    event.TransactionId = transactionIds_.CreateAndGetTransactionId(data.adGroupContext);
    analytics_.LogEvent(event);
}

// ---------------------------------------------------------------- full-screen ads
void InterstitialAnalytics::LogInterstitialImpression(const std::string& adProvider,
                                                      const std::string& uniqueIdentifier) {
    InterstitialImpressionEvent event;
    event.AdProvider = adProvider;
    event.UniqueIdentifier = NoneIfEmpty(uniqueIdentifier);
    event.TransactionId = transactionIds_.CreateAndGetTransactionId(CONTEXT);
    analytics_.LogEvent(event);
}

void InterstitialAnalytics::LogInterstitialCompleted(const std::string& adProvider,
                                                     const std::string& uniqueIdentifier,
                                                     bool didForceClose) {
    InterstitialCompletedEvent event;
    event.AdProvider = adProvider;
    event.UniqueIdentifier = NoneIfEmpty(uniqueIdentifier);
    event.TransactionId = transactionIds_.GetTransactionId(CONTEXT);
    event.DidForceClose = didForceClose;
    analytics_.LogEvent(event);
    // Ends the id after the last event of this ad. The next impression creates its own.
    transactionIds_.Clear(CONTEXT);
}
