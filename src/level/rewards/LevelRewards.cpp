#include "LevelRewards.h"

#include "economy/grants/IGameItemsDistributor.h"
#include "economy/items/CommonPresents.h"
#include "foundation/records/kinds.h"
#include "foundation/text/format.h"
#include "foundation/values/counting.h"
#include "level/metrics/ILevelAttemptsTracker.h"
#include "level/next/ILevelInfo.h"
#include "level/next/IMainProgressionModel.h"
#include "level/session/ILevelPlayStateReader.h"
#include "level/session/ILevelSessionData.h"
#include "level/session/ILevelSessionEvents.h"
#include "persistence/settings/IUserSettings.h"
#include "rewards/core/IVisualRewardFactory.h"

#include <algorithm>

void LevelReward::Members(MemberList& m) {
    m("rewardPackage", rewardPackage);
    m("progression", progression);
    m("firstAttempt", firstAttempt);
}

void LevelRewardsConfig::Members(MemberList& m) {
    m("levelRewards", levelRewards, "Specific rewards for levels");
    m("minimumLevelProgression", minimumLevelProgression,
      "Minimum level progression before default rewards are enabled");
    m("numberOfFailsToEnable", numberOfFailsToEnable, "Number of failed levels to enable rewards");
    m("numberOfWinsToEnable", numberOfWinsToEnable,
      "Number of consecutively won levels to enable rewards");
    m("defaultRewardsPackages", defaultRewardPackages, "Default rewards to cycle");
}

// ---------------------------------------------------------------- the saved counters
void LevelRewardsPersistableState::Members(MemberList& m) {
    m("fails", fails, AtLeast(0));
    m("wins", wins, AtLeast(0));
}

// If only one side has changed a counter, its value wins, even if it's lower: a present sets the
// counters back to 0.
void LevelRewardsPersistableState::MergeFromOther(const LevelRewardsPersistableState& newest,
                                                  const LevelRewardsPersistableState* last) {
    for (int LevelRewardsPersistableState::* const counter :
         {&LevelRewardsPersistableState::fails, &LevelRewardsPersistableState::wins}) {
        int& ours = this->*counter;
        const int theirs = newest.*counter;
        if (last && last->*counter == ours)
            ours = theirs;
        else if (!last || last->*counter != theirs)
            ours = std::max(ours, theirs);
    }
}

void LevelRewardsModel::Set(int State::* counter, int value) {
    *state_.Get().*counter = value;
    Changed.Raise();
}

void LevelRewardsModel::Reset() {
    SetFails(0);
    SetWins(0);
}

void LevelRewardsModel::Save() { userSettings_.SaveLocalSettings(); }

// ---------------------------------------------------------------- choosing a present
bool LevelRewardsContextDecisions::RewardsAreSupportedForContext(
    const LevelPlayingContext& context) const {
    return FlowContextMatching::IsMainFlow(context);
}

// A level with its own entry never brings a default present.
std::shared_ptr<const RewardPackage> LevelRewardGetter::FindRewardAt(int progress) const {
    const auto config = config_.Get();
    const auto own = std::ranges::find(config->levelRewards, progress, &LevelReward::progression);
    if (own != config->levelRewards.end()) {
        const bool pays = !own->firstAttempt || attempts_.GetAttemptsAtLatestLevel() < 1;
        return pays ? own->rewardPackage : nullptr;
    }
    if (!CanGiveDefaultReward(*config, progress)) return nullptr;
    const auto& all = config->defaultRewardPackages;
    return all[std::size_t(progress) % all.size()];
}

std::shared_ptr<const RewardPackage> LevelRewardGetter::TryFindReward() const {
    return model_.PendingReward() ? model_.PendingReward()
                                  : FindRewardAt(mainProgression_.GetProgress());
}

bool LevelRewardGetter::CanGiveDefaultReward(const LevelRewardsConfig& config, int progress) const {
    return !config.defaultRewardPackages.empty() &&
           progress >= config.minimumLevelProgression - 1 &&
           (model_.Wins() >= config.numberOfWinsToEnable ||
            model_.Fails() >= config.numberOfFailsToEnable);
}

// ---------------------------------------------------------------- granting it
LevelRewardsGiver::LevelRewardsGiver(const LevelRewardGetter& levelRewardGetter,
                                     IGameItemsDistributor& distributor,
                                     IVisualRewardFactory& visualRewardFactory,
                                     ILevelSessionEvents& events, ILevelRewardsModel& model,
                                     ILevelRewardsContextDecisions& contextDecisions,
                                     IUserSettings& userSettings)
    : levelRewardGetter_(levelRewardGetter),
      distributor_(distributor),
      visualRewardFactory_(visualRewardFactory),
      model_(model),
      contextDecisions_(contextDecisions),
      userSettings_(userSettings),
      attemptStarted_(events.AttemptStarted.Connect(
          [this](const ILevelSessionData& session) { ChooseReward(session); })),
      finalResult_(events.FinalResult.Connect(
          [this](const ILevelSessionData& session) { OnFinalResult(session); })) {}

void LevelRewardsGiver::ChooseReward(const ILevelSessionData& session) {
    if (!contextDecisions_.RewardsAreSupportedForContext(session.Context())) return;
    model_.SetPendingReward(nullptr);
    levelNumber_ = session.GetCustomData<ILevelInfo>()->LumoraLevel().LevelNumber();
    const auto reward = levelRewardGetter_.FindRewardAt(levelNumber_ - 1);
    if (!reward) return;
    model_.Reset();
    model_.Save();
    model_.SetPendingReward(reward);
}

void LevelRewardsGiver::OnFinalResult(const ILevelSessionData& session) {
    lastGivenReward_ = nullptr;
    if (!contextDecisions_.RewardsAreSupportedForContext(session.Context())) return;
    const LevelState state = session.GetCustomData<ILevelPlayStateReader>()->State();
    const auto reward = model_.PendingReward();
    model_.SetPendingReward(nullptr);
    if (reward && state == LevelState::Completed) return GiveRewards(reward);
    if (state == LevelState::Completed) model_.SetWins(IncrementClamped(model_.Wins()));
    if (state == LevelState::Failed || state == LevelState::Abandoned)
        model_.SetFails(IncrementClamped(model_.Fails()));
    model_.Save();
}

int LevelRewardsGiver::AmountToShow(const GameItemId& item) const {
    return lastGivenReward_ ? lastGivenReward_->AmountOf(item) : 0;
}

// Creates the visual reward first, because it counts up from the amounts that the player has now.
// Does nothing if the level has been won on another device in the meantime: merging the two saves
// has already granted its present. For the same reason, developers who go back to a level don't get
// its present again.
void LevelRewardsGiver::GiveRewards(const std::shared_ptr<const RewardPackage>& reward) {
    const std::string commonName = Format("level {0}", levelNumber_);
    if (Inventory::IsPresentKnown(userSettings_, commonName)) return;
    lastGivenReward_ = visualRewardFactory_.CreateVisualReward(reward);
    distributor_.Distribute({reward->gameItemsPackage, "LevelCompletedRewards", commonName});
}
