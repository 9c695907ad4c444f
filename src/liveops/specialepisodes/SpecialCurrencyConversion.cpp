#include "SpecialCurrencyConversion.h"

#include "SpecialCurrency.h"
#include "analytics/events/IAnalytics.h"
#include "boot/configuration/IConfigGetter.h"
#include "economy/grants/IGameItemsDistributor.h"
#include "economy/visuals/GameItemAmountBag.h"
#include "foundation/log/log.h"
#include "foundation/text/errors.h"

#include <algorithm>

static constexpr LogCategory conversionLog{"SpecialEpisodes"};

std::vector<GameItemAmount> ConvertSpecialCurrency(const SpecialEpisodesConfig& config,
                                                   int specialCurrencyAmount) {
    if (!config.specialCurrencyConversionRewards) return {};
    const auto& tiers = config.specialCurrencyConversionRewards->tiers;
    if (tiers.empty())
        throw std::runtime_error("The configuration has no tier for leftover tickets");
    const SpecialCurrencyToRewardsTier* chosen = &tiers.front();
    for (const SpecialCurrencyToRewardsTier& tier : tiers)
        if (tier.currencyAmount <= specialCurrencyAmount) chosen = &tier;
    return chosen->items;
}

// Also true for a run that is only known from the player's save, because a new machine may have the
// save before the calendar.
bool SpecialCurrencyConversion::IsEventRunning() const {
    const IFeatureManager& features = services_.featureManager;
    return features.HasActiveFeature(services_.handler) ||
           std::ranges::any_of(
               features.GetAllActivatedFeaturesUnfiltered(), [&](const ActivatedFeature& run) {
                   return run->GetFeatureData().Type == services_.handler.FeatureType() &&
                          !features.ShouldDeactivateFeature(services_.handler, *run);
               });
}

bool SpecialCurrencyConversion::TryConvertCurrentSpecialCurrencyToPendingRewards() const {
    if (IsEventRunning() || services_.specialCurrency.Amount() == 0) return false;
    try {
        ConvertCurrentSpecialCurrencyToPendingRewards();
        return true;
    } catch (const std::exception& error) {
        Log::Error(conversionLog, "Exception converting special currency: {0}", error.what());
        services_.analytics.LogEvent(
            ClientErrorEvent("SpecialEpisodesDeactivation", CallStack(), &error));
        return false;
    }
}

void SpecialCurrencyConversion::ConvertCurrentSpecialCurrencyToPendingRewards() const {
    const auto rewards =
        ConvertSpecialCurrency(*services_.config.Get(), services_.specialCurrency.Amount());
    auto& pending = PendingRewards();
    pending.insert(pending.end(), rewards.begin(), rewards.end());
    services_.featureManager.Save();
    services_.specialCurrency.Clear("ConvertedToRewards");
}

void SpecialCurrencyConversion::GivePendingRewards(
    const ISpecialEpisodes::RewardsCallback& willGive) const {
    GameItemAmountBag rewards;
    rewards.AddRange(std::exchange(PendingRewards(), {}));
    if (rewards.Items().empty()) return;
    services_.featureManager.Save();
    GameItemsPackage package;
    package.items = rewards.Items();
    willGive(package);
    const std::string& run =
        services_.featureManager.GetFeatureTypeCustomData(services_.handler).latestRun;
    services_.distributor.Distribute(
        {std::move(package), "PendingRewards", run.empty() ? "" : run + " tickets"});
}
