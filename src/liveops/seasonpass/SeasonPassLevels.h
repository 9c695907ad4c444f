// Connects seasons and levels: winning a level gives points, and a pass gives lives.
#pragma once
#include "ISeasonPassFeature.h"
#include "economy/lives/IMaxLivesRegistry.h"
#include "level/rewards/ILevelRewardsModifiers.h"

struct IGameItemsDistributor;
struct ILevelSessionData;
struct ILevelSessionEvents;
struct ILivesFiller;
struct ISeasonPassPointsReader;
struct ISeasonPassPurchaser;
struct ISeasonPassStageResolver;
struct ISeasonPassVault;
struct LivesConfig;
struct SeasonPassClientConfig;
template <class T> struct IConfigGetter;

struct SeasonPassLevelServices {
    IGameItemsDistributor& distributor;
    ILevelSessionEvents& levelSessionEvents;
    const ISeasonPassActiveFeatureQuerier& querier;
    const IConfigGetter<SeasonPassClientConfig>& config;
    const ISeasonPassIntroShownStorage& introShown;
};

// Gives no points until the player has seen the season's intro.
class SeasonPassFeatureLevelPointsGiver : public ISeasonPassFeatureInitializer {
public:
    explicit SeasonPassFeatureLevelPointsGiver(const SeasonPassLevelServices& services)
        : services_(services) {}
    void Initialize() override;
    void Teardown() override { finalResult_ = {}; }
    void AddSeasonPassPoints(const ILevelSessionData& sessionData) const;
    void GivePointsForWin(const LevelPlayingContext& context) const;

private:
    int GetPointsForLevel(const LevelPlayingContext& context) const;

    const SeasonPassLevelServices services_;
    Connection finalResult_;
};

// Lets hard levels and double rewards multiply the points.
class SeasonPassLevelRewardsAffectedItemsProvider
    : public ILevelRewardsModifiersAffectedItemsProvider {
public:
    explicit SeasonPassLevelRewardsAffectedItemsProvider(
        const ISeasonPassActiveFeatureQuerier& querier)
        : querier_(querier) {}
    std::vector<std::string> AffectedItems() const override;

private:
    const ISeasonPassActiveFeatureQuerier& querier_;
};

class SeasonPassMaxLivesProvider : public IMaxLivesProvider {
public:
    SeasonPassMaxLivesProvider(const ISeasonPassActiveFeatureQuerier& querier,
                               ISeasonPassPurchaser& purchaser, ISeasonPassFeatureEvents& events,
                               const IConfigGetter<LivesConfig>& config, ILivesFiller& livesFiller);
    int GetMaxLives() const override;

private:
    const ISeasonPassActiveFeatureQuerier& querier_;
    const ISeasonPassPurchaser& purchaser_;
    const IConfigGetter<LivesConfig>& config_;
    const Connection connections_[4];
};

// ---------------------------------------------------------------- progress
struct SeasonPassProgress {
    int CurrentStagePoints = 0;
    int RequiredPointsForNextStage = 0;  // 0 if there is no next stage
    bool ShowVaultProgress = false;      // the numbers are the vault's
};

struct ISeasonPassProgressResolver {
    virtual ~ISeasonPassProgressResolver() = default;
    virtual SeasonPassProgress GetCurrentProgress() const = 0;
};

class SeasonPassProgressResolver : public ISeasonPassProgressResolver {
public:
    SeasonPassProgressResolver(const ISeasonPassStageResolver& stages,
                               const ISeasonPassPointsReader& points, const ISeasonPassVault& vault)
        : stages_(stages), points_(points), vault_(vault) {}
    SeasonPassProgress GetCurrentProgress() const override;

private:
    const ISeasonPassStageResolver& stages_;
    const ISeasonPassPointsReader& points_;
    const ISeasonPassVault& vault_;
};
