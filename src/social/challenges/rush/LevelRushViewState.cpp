#include "LevelRushViewState.h"

#include "boot/configuration/IConfigGetter.h"
#include "foundation/text/format.h"
#include "persistence/settings/IUserSettings.h"
#include "persistence/settings/IUserSettingsGetter.h"
#include "ui/languages/L.h"
#include "ui/languages/TimeFormattingUtility.h"

#include <algorithm>

ViewProgress::ViewProgress(const ILevelRushProgression& progression)
    : attemptsRemaining(progression.AttemptsRemaining()),
      attemptsAllowed(progression.AttemptsAllowed()),
      currentTierIndex(progression.CurrentTierIndex()),
      successThisTier(progression.SuccessThisTier()),
      successesRequiredThisTier(progression.SuccessesRequiredThisTier()),
      currentStage(progression.CurrentStage()) {}

// ---------------------------------------------------------------- the previous progress
void PersistentProgression::Members(MemberList& m) {
    m("fii", FeatureInstanceId);
    m("ar", attemptsRemaining, AtLeast(0));
    m("aa", attemptsAllowed, AtLeast(0));
    m("cti", currentTierIndex, AtLeast(0));
    m("st", successThisTier, AtLeast(0));
    m("srt", successesRequiredThisTier, AtLeast(0));
    m("cs", currentStage, AtLeast(0));
}

void PersistentProgression::Update(std::string featureInstanceId,
                                   const ILevelRushProgression& progression) {
    FeatureInstanceId = std::move(featureInstanceId);
    static_cast<ViewProgress&>(*this) = ViewProgress(progression);
}

void PersistentProgression::MergeFromOther(const PersistentProgression& newest,
                                           const PersistentProgression* last) {
    if (!last || newest.FeatureInstanceId != last->FeatureInstanceId ||
        newest.FeatureInstanceId != FeatureInstanceId)
        return;
    for (int ViewProgress::* const counter :
         {&ViewProgress::attemptsRemaining, &ViewProgress::attemptsAllowed,
          &ViewProgress::currentTierIndex, &ViewProgress::successThisTier,
          &ViewProgress::successesRequiredThisTier, &ViewProgress::currentStage})
        this->*counter = std::max({this->*counter, newest.*counter, last->*counter});
}

// ---------------------------------------------------------------- presents
std::vector<ViewReward> CreateViewRewards(const ILevelRushTiers& tiers,
                                          const ILevelRushRewards& rewards,
                                          const ILevelRushProgression& progression) {
    using enum ViewReward::ClaimState;
    std::vector<ViewReward> all;
    int stage = 0;
    for (const LevelRushTier& tier : tiers.Tiers()) {
        const int index = int(all.size());
        stage += tier.NumberOfLevelsToComplete;
        all.push_back({.Items = tier.Rewards,
                       .Availability = index >= progression.CurrentTierIndex() ? Locked
                                       : rewards.HasRewardsForTier(index)      ? Claimable
                                                                               : Claimed,
                       .SuccessesForCompletion = tier.NumberOfLevelsToComplete,
                       .CumulativeSuccessesToUnlock = stage,
                       .TierIndex = index});
    }
    return all;
}

// ---------------------------------------------------------------- storing the previous progress
// Stores the progress when a run starts, and before the result of a level changes it. Views animate
// the change from there.
ProgressViewState::ProgressViewState(IUserSettings& userSettings,
                                     const IUserSettingsGetter<PersistentProgression>& shown,
                                     ILevelRushActivator& activator,
                                     const ILevelRushProgression& progression,
                                     ILevelRushClientLevelResult& levels)
    : userSettings_(userSettings),
      shownProgress_(shown),
      activator_(activator),
      progression_(progression),
      activated_(
          activator.FeatureActivated.Connect([this](auto&) { OverwritePreviousWithCurrent(); })),
      levelCompleted_(levels.LevelCompleted.Connect([this] { OverwritePreviousWithCurrent(); })) {}

ViewProgress ProgressViewState::Previous() const {
    const auto shown = shownProgress_.Get();
    return activator_.IsActive() && shown->FeatureInstanceId == activator_.FeatureInstanceId()
               ? *shown
               : Current();
}

void ProgressViewState::OverwritePreviousWithCurrent() {
    if (!activator_.IsActive()) return;
    shownProgress_.Get()->Update(activator_.FeatureInstanceId(), progression_);
    userSettings_.SaveLocalSettings();
}

// ---------------------------------------------------------------- the clock
std::string ViewTime::GetTime() const {
    if (!activator_.IsActive()) return Format(L::Get("Level {0}"), config_.Get()->UnlocksAtLevel);
    const bool hasUnclaimed = rewards_.HasUnclaimed();
    if (activator_.HasExpired()) return hasUnclaimed ? L::Get("CLAIM") : L::Get("FINISHED");
    if (!hasUnclaimed && progression_.CurrentTierIndex() >= rewards_.TierCount())
        return L::Get("COMPLETE");
    return TimeFormattingUtility::GetSignificantShorthandTime(activator_.GetSecondsLeft());
}
