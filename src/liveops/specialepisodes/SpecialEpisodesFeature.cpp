#include "SpecialEpisodesFeature.h"

#include "ISpecialEpisodes.h"
#include "SpecialCurrency.h"
#include "boot/configuration/IConfigGetter.h"
#include "economy/items/InventoryService.h"
#include "economy/visuals/GameItemAmountBag.h"
#include "level/next/IMainProgressionModel.h"
#include "liveops/features/FeatureLocks.h"
#include "persistence/settings/IUserSettings.h"
#include "story/episodes/model/EpisodeFlows.h"
#include "story/episodes/model/IEpisodeModel.h"
#include "story/tasks/model/ITaskTree.h"
#include "ui/languages/L.h"

void SpecialCurrencyToRewardsTier::Members(MemberList& m) {
    m("ca", currencyAmount, "Applies from this number of tickets");
    m("items", items);
}

void SpecialEpisodesConfig::Members(MemberList& m) {
    m("featureEnabled", featureEnabled);
    m("seid", specialEpisodeId, "The episode to download ahead of time");
    m("sdeal", startDownloadingEpisodeAtLevel, "Won levels after which that download begins");
    m("ual", unlocksAtLevel, "Won levels after which special episodes open");
    m("scbr", specialCurrencyBaseReward, "Tickets for a won level");
    m("scsa", specialCurrencyStartAmount, AtLeast(0, "Tickets at the start"));
    m("sccr", specialCurrencyConversionRewards, "What leftover tickets turn into at the end");
}

// ---------------------------------------------------------------- records
void SpecialEpisodesInstanceCustomData::Members(MemberList& m) {
    FeatureInstanceCustomData::Members(m);
    m("ivs", introViewShown);
}

void SpecialEpisodesTypeCustomData::Members(MemberList& m) {
    FeatureTypeCustomData::Members(m);
    m("pr", pendingRewards);
    m("lr", latestRun);
}

// Players have more tickets than at the start if they have won a level, and fewer after a task.
bool SpecialEpisodesFeatureHandler::HasProgress(const ActivatedFeatureInstanceData&,
                                                const IUserSettings& document) const {
    return document.GetSettings<Inventory::PersistableState>()->Get(
               SpecialCurrencyGameItemConstants::inventoryId) !=
           config_.Get()->specialCurrencyStartAmount;
}

void SpecialEpisodesFeatureHandler::MergeFeatureInstanceStates(
    SpecialEpisodesInstanceCustomData& toMerge, const SpecialEpisodesInstanceCustomData& current,
    const SpecialEpisodesInstanceCustomData& cloud) const {
    toMerge.introViewShown = current.introViewShown || cloud.introViewShown;
}

// Adds up the rewards, because each device has converted tickets of its own.
void SpecialEpisodesFeatureHandler::MergeFeatureTypeState(
    SpecialEpisodesTypeCustomData& toMerge, const SpecialEpisodesTypeCustomData& current,
    const SpecialEpisodesTypeCustomData& cloud) const {
    GameItemAmountBag all;
    all.AddRange(cloud.pendingRewards);
    all.AddRange(current.pendingRewards);
    toMerge.pendingRewards = all.Items();
    const bool isTheirsLater = std::pair(cloud.latestRun.size(), cloud.latestRun) >
                               std::pair(current.latestRun.size(), current.latestRun);
    toMerge.latestRun = (isTheirsLater ? cloud : current).latestRun;  // ids end with a number
}

// ---------------------------------------------------------------- beginning and ending
static bool IsReached(const SpecialEpisodesConfig& config, const IMainProgressionModel& progress) {
    return progress.GetProgress() >= config.unlocksAtLevel;
}

SpecialEpisodesLock::SpecialEpisodesLock(FeatureLocks& locks,
                                         const IConfigGetter<SpecialEpisodesConfig>& config,
                                         const IMainProgressionModel& mainProgression) {
    locks.Add(SpecialEpisodesFeatureHandler::type, [&config, &mainProgression] {
        return !config.Get()->featureEnabled || !IsReached(*config.Get(), mainProgression);
    });
}

SpecialEpisodesActivation::SpecialEpisodesActivation(
    IFeatureManager& features, const SpecialEpisodesFeatureHandler& handler,
    const IConfigGetter<SpecialEpisodesConfig>& config,
    const IMainProgressionModel& mainProgression, const ISpecialEpisodesClientAssets& clientAssets,
    const IEpisodeModel& episodeModel, IEpisodeTaskTreeIterator& taskTrees)
    : FeatureActivationBase(features, handler),
      handler_(handler),
      config_(config),
      mainProgression_(mainProgression),
      clientAssets_(clientAssets),
      episodeModel_(episodeModel),
      taskTrees_(taskTrees) {}

bool SpecialEpisodesActivation::FeatureEnabled() const { return config_.Get()->featureEnabled; }

// The assets are only needed to begin. An active run continues without them.
bool SpecialEpisodesActivation::ShouldActivateFeatureInternal(
    const SpecialEpisodesMetaData& metaData) const {
    return IsReached(*config_.Get(), mainProgression_) && clientAssets_.AreAssetsAvailable() &&
           HasOpenTasks(metaData.episodeId);
}

// If the player has done everything in the episode, it doesn't begin again. An episode that isn't
// downloaded yet is new to the player. One that doesn't exist has no tasks.
bool SpecialEpisodesActivation::HasOpenTasks(const std::string& episodeId) const {
    const Episode* const episode = episodeModel_.GetEpisodeFromId(episodeId);
    if (!episode) return false;
    const auto tree = taskTrees_.TryGetTaskTree(*episode);
    return !tree || tree->AnyLeft();
}

void SpecialEpisodesActivation::SetupFeatureInstance(ActivatedFeatureInstanceData& begun) {
    featureManager.GetFeatureTypeCustomData(handler_).latestRun = begun.Id();
}

bool SpecialEpisodesActivation::ShouldDeactivateFeature() const {
    return (HasActiveFeature() && !FeatureEnabled()) ||
           FeatureActivationBase::ShouldDeactivateFeature();
}

std::string SpecialEpisodesTime::CustomLabel() const { return L::Get("Ended"); }

// ---------------------------------------------------------------- the intro
bool SpecialEpisodesPersistedState::IntroViewShown() const {
    const auto state = featureManager_.GetFeatureInstanceCustomData(handler_);
    return state && state->introViewShown;
}

void SpecialEpisodesPersistedState::SetIntroViewShown() {
    const auto state = featureManager_.GetFeatureInstanceCustomData(handler_);
    if (!state) return;
    state->introViewShown = true;
    featureManager_.Save();
}
