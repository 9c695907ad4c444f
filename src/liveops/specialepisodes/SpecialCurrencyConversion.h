// Turns leftover tickets into other items, by the tiers in the configuration.
#pragma once
#include "ISpecialEpisodes.h"
#include "SpecialEpisodesFeature.h"

struct IAnalytics;
struct IGameItemsDistributor;
struct ISpecialCurrency;

// Throws if the configuration's list of tiers is empty.
std::vector<GameItemAmount> ConvertSpecialCurrency(const SpecialEpisodesConfig& config,
                                                   int specialCurrencyAmount);

struct SpecialCurrencyConversionServices {
    const IConfigGetter<SpecialEpisodesConfig>& config;
    IFeatureManager& featureManager;
    const SpecialEpisodesFeatureHandler& handler;
    ISpecialCurrency& specialCurrency;
    IGameItemsDistributor& distributor;
    IAnalytics& analytics;
};

// Does everything in one frame, so the player has either the tickets or the rewards, even if the
// game is killed.
class SpecialCurrencyConversion {
public:
    explicit SpecialCurrencyConversion(const SpecialCurrencyConversionServices& services)
        : services_(services) {}

    // Returns false, and changes nothing, while a special episode is on, without tickets, or after
    // an error.
    bool TryConvertCurrentSpecialCurrencyToPendingRewards() const;
    void GivePendingRewards(const ISpecialEpisodes::RewardsCallback& willGive) const;

private:
    bool IsEventRunning() const;
    void ConvertCurrentSpecialCurrencyToPendingRewards() const;
    std::vector<GameItemAmount>& PendingRewards() const {
        return services_.featureManager.GetFeatureTypeCustomData(services_.handler).pendingRewards;
    }

    const SpecialCurrencyConversionServices services_;
};
