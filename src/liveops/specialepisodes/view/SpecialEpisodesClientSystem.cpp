#include "SpecialEpisodesClientSystem.h"

#include "SpecialEpisodesAssets.h"
#include "level/end/LevelCompletedRewardReminder.h"
#include "level/session/ILevelSessionEvents.h"
#include "liveops/entrypoints/IVisualReminders.h"
#include "liveops/specialepisodes/SpecialCurrency.h"
#include "liveops/specialepisodes/SpecialEpisodesCurrencyGiver.h"

std::vector<std::string> SpecialEpisodesLevelRewardsModifiersAffectedItemsProvider::AffectedItems()
    const {
    if (!specialEpisodes.IsFeatureAvailable()) return {};
    return {ToText(SpecialCurrencyGameItemConstants::Item())};
}

SpecialEpisodesVisualRemindersHandler::SpecialEpisodesVisualRemindersHandler(
    IVisualReminders& visualReminders, ISpecialCurrency& specialCurrency,
    ILevelSessionEvents& levelSessionEvents)
    : attemptStarted_(
          levelSessionEvents.AttemptStarted.Connect([this, &specialCurrency](const auto&) {
              fullAmountBeforeAddition_ = specialCurrency.Amount();
          })),
      consumed_(specialCurrency.Consumed.Connect(
          [this, &visualReminders](const GameItemAmount& item, const std::string& origin) {
              if (origin == SpecialEpisodesCurrencyGiver::descriptionOfOrigin)
                  visualReminders.AddReminder(std::make_shared<LevelCompletedRewardReminder>(
                      item.id.item, fullAmountBeforeAddition_, item.amount));
          })) {}

std::unique_ptr<Node> SpecialCurrencyVisualFactory::TryCreateVisuals(const GameItemId& gameItemId) {
    const bool isOwn = gameItemId.domain == SpecialCurrencyGameItemConstants::domainId;
    return isOwn && assets.AreAssetsAvailable()
               ? assets.AssetModel().CopyOf(SpecialEpisodesAssetId::Currency)
               : nullptr;
}

SpecialEpisodesClientSystem::SpecialEpisodesClientSystem(const SpecialEpisodesFlowServices& flows,
                                                         const SpecialEpisodesClientServices& s)
    : sideButton_(flows, s.flowStack),
      visuals_(flows.assets),
      affectedItems_(flows.specialEpisodes),
      reminders_(s.visualReminders, s.specialCurrency, s.levelSessionEvents),
      end_(flows),
      intro_(flows),
      refresher_(s.sideButtonsRefresher, intro_, flows.specialEpisodes, s.taskEvents) {
    s.sideButtons.Register(sideButton_);
    s.visualsFactories.Register(visuals_);
    s.affectedItems.Register(affectedItems_);
    s.placements.Register(end_);
    s.placements.Register(intro_);
    s.placements.Register(deepLink_);
    s.deepLinks.Add(deepLink_);
}
