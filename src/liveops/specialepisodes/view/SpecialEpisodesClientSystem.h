// Everything that players see of special episodes.
#pragma once
#include "SpecialEpisodesFlows.h"
#include "SpecialEpisodesSideButton.h"
#include "economy/visuals/IGameItemVisualsFactory.h"
#include "level/rewards/ILevelRewardsModifiers.h"

struct ILevelSessionEvents;
struct ISpecialCurrency;
struct IVisualReminders;

// Lets hard levels and double rewards multiply the tickets.
struct SpecialEpisodesLevelRewardsModifiersAffectedItemsProvider
    : ILevelRewardsModifiersAffectedItemsProvider {
    explicit SpecialEpisodesLevelRewardsModifiersAffectedItemsProvider(
        const ISpecialEpisodes& specialEpisodes)
        : specialEpisodes(specialEpisodes) {}
    std::vector<std::string> AffectedItems() const override;
    const ISpecialEpisodes& specialEpisodes;
};

// Leaves a note for the screen after a level: how many tickets the player had before, and how many
// were won.
class SpecialEpisodesVisualRemindersHandler {
public:
    SpecialEpisodesVisualRemindersHandler(IVisualReminders& visualReminders,
                                          ISpecialCurrency& specialCurrency,
                                          ILevelSessionEvents& levelSessionEvents);

private:
    int fullAmountBeforeAddition_ = 0;
    const Connection attemptStarted_, consumed_;
};

struct SpecialCurrencyVisualFactory : IGameItemVisualsFactory {
    explicit SpecialCurrencyVisualFactory(SpecialEpisodesClientAssets& assets) : assets(assets) {}
    std::unique_ptr<Node> TryCreateVisuals(const GameItemId& gameItemId) override;
    SpecialEpisodesClientAssets& assets;
};

struct SpecialEpisodesClientServices {
    IPlacementRunnableRegistry& placements;
    IDeepLinkHandlersRegistry& deepLinks;
    IFeatureSideButtonsRegistry& sideButtons;
    IFeatureSideButtonsRefresher& sideButtonsRefresher;
    IFlowStack& flowStack;
    ITaskEvents& taskEvents;
    IGameItemVisualsFactoryRegistry& visualsFactories;
    ILevelRewardsModifiersAffectedItemsProviderRegistryWriter& affectedItems;
    IVisualReminders& visualReminders;
    ISpecialCurrency& specialCurrency;
    ILevelSessionEvents& levelSessionEvents;
};

class SpecialEpisodesClientSystem {
public:
    SpecialEpisodesClientSystem(const SpecialEpisodesFlowServices& flows,
                                const SpecialEpisodesClientServices& services);

private:
    SpecialEpisodesFeatureSideButtonFactory sideButton_;
    SpecialCurrencyVisualFactory visuals_;
    const SpecialEpisodesLevelRewardsModifiersAffectedItemsProvider affectedItems_;
    const SpecialEpisodesVisualRemindersHandler reminders_;
    SpecialEpisodesEndPlacement end_;
    SpecialEpisodesIntroPlacement intro_;
    SpecialEpisodesDeepLinkPlacement deepLink_{intro_};
    const SpecialEpisodesSideButtonRefresher refresher_;
};
