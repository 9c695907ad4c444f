// What all tournaments remember of a run and of their type, and how they begin and end.
//
// Each feature derives its records from these and adds its keys.
#pragma once
#include "cloud/accounts/IAccount.h"
#include "cloud/accounts/Profile.h"
#include "liveops/features/FeatureActivation.h"
#include "persistence/settings/IUserSettings.h"

#include <functional>

struct IMainLevels;
template <class T> struct IConfigGetter;

namespace tournaments {
struct TournamentFeatureInstanceCustomData : FeatureInstanceCustomData {
    std::string JoinedInstanceId;    // the run that the player has joined; empty: none
    std::string JoinedAs;            // the profile, also of who has signed out since
    std::string TournamentBucketId;  // the service's group
    bool HasClaimedTournamentReward = false;
    int LastShownLeaderboardRank = 0;
    bool InfoViewShown = false;
    bool HasClaimedParticipationRewards = false;

    bool WasJoined() const { return !JoinedInstanceId.empty() || !JoinedAs.empty(); }
    bool WasJoinedBy(const std::string& profileId) const {  // or nobody has noted it
        return JoinedAs.empty() || JoinedAs == profileId;
    }
    // For a run that ends here because this profile has no prize. Whoever has joined it as another
    // one, or with a version that noted nobody, may still be paid on another machine: there it goes
    // on.
    void ForgetOthers(const std::string& profileId);
    void Members(MemberList& m) override;
};

struct TournamentCommonTypeCustomData : FeatureTypeCustomData {
    int TimesSeenInfoView = 0;  // over all runs

    void Members(MemberList& m) override;
};

// Also by somebody who has signed out since.
bool WasJoined(const ActivatedFeatureInstanceData& run);

// Whoever has signed in since somebody else has joined, mostly a guest: what was collected stays
// here, but nobody has joined by the account's name. For who has signed out it all waits.
bool HasToJoinAnew(const std::string& joinedAs, const IAccount& account);

// For merges. A version before notes nobody, and drops the note of others.
void KeepWhoHasJoined(TournamentFeatureInstanceCustomData& toMerge,
                      const TournamentFeatureInstanceCustomData& current,
                      const TournamentFeatureInstanceCustomData& cloud);

// For merges. Who had nothing to claim says nothing of the prize of whoever has joined.
bool IsClaimed(const TournamentFeatureInstanceCustomData& current,
               const TournamentFeatureInstanceCustomData& cloud);

// For two devices that have begun different runs: a prize that waits comes first, and the later run
// is joined again where it was.
ActivatedFeature PickRunWhosePrizeWaits(const ActivatedFeature& current,
                                        const ActivatedFeature& cloud);

// What the calendar says of each run.
struct TournamentFeatureMetaData {
    std::string ObjectiveType;  // what is collected

    void Members(MemberList& m) { m("ObjectiveType", ObjectiveType); }
};

// ---------------------------------------------------------------- beginning and ending
template <class MetaData, class InstanceData> struct ITournamentFeatureActivation {
    virtual ~ITournamentFeatureActivation() = default;
    virtual std::shared_ptr<const MetaData> GetMetaData() const = 0;          // or null
    virtual std::shared_ptr<InstanceData> GetInstanceCustomData() const = 0;  // or null
    virtual std::string TournamentBucketID() const = 0;
    virtual bool HasJoinedTournament() const = 0;
    virtual bool TournamentIsInProgress() const = 0;
    virtual void SetHasJoinedTournament(const std::string& tournamentBucketId,
                                        const std::string& profileId) = 0;
    virtual bool TournamentShouldEnd() const = 0;
};

template <class MetaData, class InstanceData> class TournamentFeatureActivationBase
    : public FeatureActivationBase<MetaData>,
      public ITournamentFeatureActivation<MetaData, InstanceData> {
public:
    TournamentFeatureActivationBase(IFeatureManager& featureManager,
                                    const IFeatureTypeHandler& featureTypeHandler,
                                    IUserSettings& settings)
        : FeatureActivationBase<MetaData>(featureManager, featureTypeHandler),
          userSettings(settings) {}

    std::shared_ptr<const MetaData> GetMetaData() const override {
        const ActivatedFeature active = Active();
        return active ? this->featureManager.template GetFeatureInstanceMetaData<MetaData>(
                            active->GetFeatureData())
                      : nullptr;
    }
    std::shared_ptr<InstanceData> GetInstanceCustomData() const override {
        return this->template GetFeatureInstanceData<InstanceData>();
    }
    std::string TournamentBucketID() const override {
        const auto data = GetInstanceCustomData();
        return data ? data->TournamentBucketId : "";
    }
    bool HasJoinedTournament() const override {
        const auto data = GetInstanceCustomData();
        return data && !data->JoinedInstanceId.empty();
    }
    bool TournamentIsInProgress() const override {
        return this->HasActiveFeature() && !TournamentShouldEnd();
    }
    void SetHasJoinedTournament(const std::string& tournamentBucketId,
                                const std::string& profileId) override {
        const auto data = GetInstanceCustomData();
        if (!data) return;
        data->JoinedInstanceId = this->FeatureID();
        data->JoinedAs = profileId;
        data->TournamentBucketId = tournamentBucketId;
        userSettings.SaveLocalSettings();
    }
    bool TournamentShouldEnd() const override { return this->ShouldDeactivateFeature(); }
    bool IsNextOneThere() const {
        const auto next = this->featureManager.GetAvailableFeature(this->featureHandler);
        return next && next->Id != this->FeatureID();
    }
    // The service knows no entry of this profile. The prize of whoever has joined as another one
    // waits until they are back, or the next run is there.
    bool HasNoPrizeFor(const std::string& profileId) const {
        const auto data = GetInstanceCustomData();
        return !data || data->WasJoinedBy(profileId) || IsNextOneThere();
    }
    // While the account that has joined is signed out, a guest's own place would be paid in place
    // of the account's.
    bool CanAskForEnd(const IAccount& account) const {
        return account.IsUserLoggedIn() || HasNoPrizeFor(account.GetProfile().Id);
    }

protected:
    ActivatedFeature Active() const {
        return this->featureManager.GetActivatedFeature(this->featureHandler);
    }

    IUserSettings& userSettings;
};

// ---------------------------------------------------------------- single pieces, for others
struct ITournamentFeatureInstanceCustomDataGetter {
    virtual ~ITournamentFeatureInstanceCustomDataGetter() = default;
    virtual std::shared_ptr<TournamentFeatureInstanceCustomData> Get() const = 0;  // or null
};

template <class MetaData, class InstanceData> class TournamentFeatureInstanceCustomDataGetter
    : public ITournamentFeatureInstanceCustomDataGetter {
public:
    using Activation = ITournamentFeatureActivation<MetaData, InstanceData>;
    explicit TournamentFeatureInstanceCustomDataGetter(const Activation& activation)
        : activation_(activation) {}
    std::shared_ptr<TournamentFeatureInstanceCustomData> Get() const override {
        return activation_.GetInstanceCustomData();
    }

private:
    const Activation& activation_;
};

struct ITournamentFeatureObjectiveTypeGetter {
    virtual ~ITournamentFeatureObjectiveTypeGetter() = default;
    virtual std::string Get() const = 0;
};

template <class MetaData, class InstanceData> class TournamentFeatureObjectiveTypeGetter
    : public ITournamentFeatureObjectiveTypeGetter {
public:
    using Activation = ITournamentFeatureActivation<MetaData, InstanceData>;
    explicit TournamentFeatureObjectiveTypeGetter(const Activation& activation)
        : activation_(activation) {}
    std::string Get() const override {
        const auto metaData = activation_.GetMetaData();
        return metaData ? metaData->ObjectiveType : "";
    }

private:
    const Activation& activation_;
};

// ---------------------------------------------------------------- the explanation
// It comes by itself only the first few times.
struct ITournamentInfoViewModel {
    virtual ~ITournamentInfoViewModel() = default;
    virtual bool ShouldShowInfoView() const = 0;
    virtual void MarkInfoViewAsSeen() = 0;
    virtual bool HasSeenInfoViewInCurrentFeatureInstance() const = 0;
};

// The config has a TimesToShowInfoView; the handler is that of the feature.
template <class Config, class Handler> class TournamentInfoViewModel
    : public ITournamentInfoViewModel {
public:
    TournamentInfoViewModel(const IConfigGetter<Config>& config, IFeatureManager& featureManager,
                            const Handler& handler, IUserSettings& userSettings)
        : config_(config),
          featureManager_(featureManager),
          handler_(handler),
          userSettings_(userSettings) {}

    bool ShouldShowInfoView() const override {
        return featureManager_.GetFeatureTypeCustomData(handler_).TimesSeenInfoView <
               config_.Get()->TimesToShowInfoView;
    }
    void MarkInfoViewAsSeen() override {
        ++featureManager_.GetFeatureTypeCustomData(handler_).TimesSeenInfoView;
        MarkRun();
        userSettings_.SaveLocalSettings();
    }
    bool HasSeenInfoViewInCurrentFeatureInstance() const override {
        const auto run = featureManager_.GetFeatureInstanceCustomData(handler_);
        return run && run->InfoViewShown;
    }

private:
    virtual void MarkRun() {
        if (const auto run = featureManager_.GetFeatureInstanceCustomData(handler_))
            run->InfoViewShown = true;
    }

    const IConfigGetter<Config>& config_;
    IFeatureManager& featureManager_;
    const Handler& handler_;
    IUserSettings& userSettings_;
};

// ---------------------------------------------------------------- who may take part
// So many levels are won, and so many are left to play. What a run says of the latter counts; below
// 0 it says nothing.
struct LevelRequirements {
    int LevelRequired = 0, MinimumLevelsRemaining = 0;
};

struct IFeatureLevelRequirements {
    virtual ~IFeatureLevelRequirements() = default;
    virtual bool AreLevelRequirementsFulfilled(int minimumLevelsRemainingOfRun) const = 0;
};

class FeatureLevelRequirements : public IFeatureLevelRequirements {
public:
    FeatureLevelRequirements(const IMainLevels& mainLevels,
                             std::function<LevelRequirements()> config)
        : mainLevels_(mainLevels), config_(std::move(config)) {}
    bool AreLevelRequirementsFulfilled(int minimumLevelsRemainingOfRun) const override;

private:
    const IMainLevels& mainLevels_;
    const std::function<LevelRequirements()> config_;
};
}  // namespace tournaments
