// Presents from levels. Some levels have their own; the others bring one after a certain number of
// wins or losses. The present is chosen when an attempt begins, and granted if it's won.
#pragma once
#include "ILevelRewardGetter.h"
#include "ILevelRewardsModel.h"
#include "boot/configuration/IConfigGetter.h"
#include "persistence/settings/IUserSettingsGetter.h"
#include "rewards/core/RewardPackage.h"

struct IGameItemsDistributor;
struct ILevelAttemptsTracker;
struct ILevelSessionData;
struct ILevelSessionEvents;
struct IMainProgressionModel;
struct IUserSettings;
struct IVisualRewardFactory;

// ---------------------------------------------------------------- the "LevelRewards" section
struct LevelReward {
    std::shared_ptr<RewardPackage> rewardPackage;
    int progression = 0;  // the number of levels won before it
    bool firstAttempt = true;

    void Members(MemberList& m);
};

struct LevelRewardsConfig {
    std::vector<LevelReward> levelRewards;
    int minimumLevelProgression = 0;
    int numberOfFailsToEnable = 0, numberOfWinsToEnable = 0;
    std::vector<std::shared_ptr<RewardPackage>> defaultRewardPackages;

    void Members(MemberList& m);
};

// ---------------------------------------------------------------- the saved counters
// The "levelRewards" section of the player's document.
struct LevelRewardsPersistableState {
    int fails = 0, wins = 0;

    void Members(MemberList& m);
    void MergeFromOther(const LevelRewardsPersistableState& newest,
                        const LevelRewardsPersistableState* last);
};

class LevelRewardsModel : public ILevelRewardsModel {
public:
    using State = LevelRewardsPersistableState;
    LevelRewardsModel(IUserSettings& userSettings, IUserSettingsGetter<State>& state)
        : userSettings_(userSettings), state_(state) {}

    int Fails() const override { return state_.Get()->fails; }
    void SetFails(int fails) override { Set(&State::fails, fails); }
    int Wins() const override { return state_.Get()->wins; }
    void SetWins(int wins) override { Set(&State::wins, wins); }
    void Reset() override;
    void Save() override;

    const std::shared_ptr<const RewardPackage>& PendingReward() const override {
        return pendingReward_;
    }
    void SetPendingReward(std::shared_ptr<const RewardPackage> reward) override {
        pendingReward_ = std::move(reward);
    }

private:
    void Set(int State::* counter, int value);

    IUserSettings& userSettings_;
    IUserSettingsGetter<State>& state_;
    std::shared_ptr<const RewardPackage> pendingReward_;
};

// ---------------------------------------------------------------- choosing and granting a present
struct LevelRewardsContextDecisions : ILevelRewardsContextDecisions {
    bool RewardsAreSupportedForContext(const LevelPlayingContext& context) const override;
};

class LevelRewardGetter : public ILevelRewardGetter {
public:
    LevelRewardGetter(IMainProgressionModel& mainProgression,
                      IConfigGetter<LevelRewardsConfig>& config, ILevelAttemptsTracker& attempts,
                      ILevelRewardsModel& model)
        : mainProgression_(mainProgression), config_(config), attempts_(attempts), model_(model) {}
    std::shared_ptr<const RewardPackage> TryFindReward() const override;
    // `progress` is the number of levels won before the level.
    std::shared_ptr<const RewardPackage> FindRewardAt(int progress) const;

private:
    bool CanGiveDefaultReward(const LevelRewardsConfig& config, int progress) const;

    IMainProgressionModel& mainProgression_;
    IConfigGetter<LevelRewardsConfig>& config_;
    ILevelAttemptsTracker& attempts_;
    ILevelRewardsModel& model_;
};

class LevelRewardsGiver : public ILastVisualRewardRegistry {
public:
    LevelRewardsGiver(const LevelRewardGetter& levelRewardGetter,
                      IGameItemsDistributor& distributor, IVisualRewardFactory& visualRewardFactory,
                      ILevelSessionEvents& events, ILevelRewardsModel& model,
                      ILevelRewardsContextDecisions& contextDecisions, IUserSettings& userSettings);

    const std::shared_ptr<VisualReward>& LastGivenReward() const override {
        return lastGivenReward_;
    }
    void SetLastGivenReward(std::shared_ptr<VisualReward> reward) override {
        lastGivenReward_ = std::move(reward);
    }
    int AmountToShow(const GameItemId& item) const override;

private:
    void ChooseReward(const ILevelSessionData& session);
    void OnFinalResult(const ILevelSessionData& session);
    void GiveRewards(const std::shared_ptr<const RewardPackage>& reward);

    const LevelRewardGetter& levelRewardGetter_;
    IGameItemsDistributor& distributor_;
    IVisualRewardFactory& visualRewardFactory_;
    ILevelRewardsModel& model_;
    ILevelRewardsContextDecisions& contextDecisions_;
    IUserSettings& userSettings_;
    int levelNumber_ = 0;  // of the attempt
    std::shared_ptr<VisualReward> lastGivenReward_;
    const Connection attemptStarted_, finalResult_;
};
