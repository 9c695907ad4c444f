#include "SeasonPassLevels.h"

#include "ISeasonPassPurchaser.h"
#include "ISeasonPassStages.h"
#include "SeasonPassSetups.h"
#include "SeasonPassStages.h"
#include "SeasonPassVault.h"
#include "boot/configuration/IConfigGetter.h"
#include "economy/grants/IGameItemsDistributor.h"
#include "economy/lives/ILivesFiller.h"
#include "economy/lives/LivesConfig.h"
#include "foundation/records/type_name.h"
#include "level/session/ILevelPlayStateReader.h"
#include "level/session/ILevelSessionData.h"
#include "level/session/ILevelSessionEvents.h"

#include <algorithm>

// ---------------------------------------------------------------- points
// Must connect after LevelRewardsModifiersGameItemModifier, which starts to multiply on the same
// event; otherwise, hard levels give only one point. It's late enough, because seasons only call
// this when the game has booted.
void SeasonPassFeatureLevelPointsGiver::Initialize() {
    finalResult_ = services_.levelSessionEvents.FinalResult.Connect(
        [this](const ILevelSessionData& session) { AddSeasonPassPoints(session); });
}

void SeasonPassFeatureLevelPointsGiver::AddSeasonPassPoints(
    const ILevelSessionData& sessionData) const {
    const auto* const playState = sessionData.GetCustomData<ILevelPlayStateReader>();
    if (playState && playState->State() == LevelState::Completed)
        GivePointsForWin(sessionData.Context());
}

void SeasonPassFeatureLevelPointsGiver::GivePointsForWin(const LevelPlayingContext& context) const {
    if (!services_.querier.HasActiveFeature() || !services_.introShown.HasShowIntro()) return;
    GameItemsPackage package;
    package.items = {
        {SeasonPassItemsFactory::CreateSeasonPassPointsItem(), GetPointsForLevel(context)}};
    services_.distributor.Distribute({std::move(package), "LevelCompleted"});
}

int SeasonPassFeatureLevelPointsGiver::GetPointsForLevel(const LevelPlayingContext& context) const {
    const auto config = services_.config.Get();
    const auto& all = config->LevelCompletedPoints;
    const auto found = std::ranges::find_if(all, [&](const SeasonPassLevelCompletedPoints& one) {
        return context.IsLevelTypeAFullMatch(NameOfChoice(one.levelType)) &&
               context.IsDifficultyAFullMatch(NameOfChoice(one.levelDifficulty));
    });
    return found == all.end() ? 0 : std::min(found->PointsGiven, 1);
}

std::vector<std::string> SeasonPassLevelRewardsAffectedItemsProvider::AffectedItems() const {
    if (!querier_.HasActiveFeature()) return {};
    return {ToText(SeasonPassItemsFactory::CreateSeasonPassPointsItem())};
}

// ---------------------------------------------------------------- lives
SeasonPassMaxLivesProvider::SeasonPassMaxLivesProvider(
    const ISeasonPassActiveFeatureQuerier& querier, ISeasonPassPurchaser& purchaser,
    ISeasonPassFeatureEvents& events, const IConfigGetter<LivesConfig>& config,
    ILivesFiller& livesFiller)
    : querier_(querier),
      purchaser_(purchaser),
      config_(config),
      connections_{events.FeatureActivated.Connect([this] { MaxLivesChanged.Raise(); }),
                   events.FeatureDeactivated.Connect([this] { MaxLivesChanged.Raise(); }),
                   events.SeasonMerged.Connect([this] { MaxLivesChanged.Raise(); }),
                   purchaser.SeasonPassPurchased.Connect([this, &livesFiller] {
                       MaxLivesChanged.Raise();
                       livesFiller.FillAllLives("SeasonPassPurchased");
                   })} {}

int SeasonPassMaxLivesProvider::GetMaxLives() const {
    return querier_.HasActiveFeature() && purchaser_.HasPurchasedSeasonPass()
               ? config_.Get()->seasonPassMaxLives
               : 0;
}

// ---------------------------------------------------------------- progress
SeasonPassProgress SeasonPassProgressResolver::GetCurrentProgress() const {
    const auto current = stages_.GetCurrentStageSetup();
    const auto next = stages_.GetStageSetup(current ? current->StageNumber + 1 : 0);
    const int reached = current ? current->RequiredPoints : 0;
    if (vault_.IsEnabled() && vault_.IsReached() && !vault_.IsFull())
        return {vault_.GetCurrentStageProgress(), vault_.Setup().PointsPerStage, true};
    return {points_.GetPoints() - reached, next ? next->RequiredPoints - reached : 0, false};
}
