// Turns tickets that are left over into other things, by the tiers of the configuration.
#pragma once
#include "ISpecialEpisodes.h"
#include "SpecialEpisodesFeature.h"

struct IAnalytics;
struct IGameItemsDistributor;
struct ISpecialCurrency;

// Throws for a table without any tier.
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

// All of it happens in one frame: killed in between, the player has the tickets or the rewards.
class SpecialCurrencyConversion {
public:
    explicit SpecialCurrencyConversion(const SpecialCurrencyConversionServices& services)
        : s_(services) {}

    // False while an event runs, and without any tickets. An error leaves the tickets.
    bool TryConvertCurrentSpecialCurrencyToPendingRewards() const;
    void GivePendingRewards(const ISpecialEpisodes::WillGive& willGive) const;

private:
    bool IsEventRunning() const;
    void ConvertCurrentSpecialCurrencyToPendingRewards() const;
    std::vector<GameItemAmount>& PendingRewards() const {
        return s_.featureManager.GetFeatureTypeCustomData(s_.handler).pendingRewards;
    }

    const SpecialCurrencyConversionServices s_;
};
