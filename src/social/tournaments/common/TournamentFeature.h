// What all tournaments save for a run and for their type, and how runs begin and end.
//
// Each feature derives its own records from these and adds its keys.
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
    std::string JoinedInstanceId;    // the run that the player has joined; empty if none
    std::string JoinedProfileId;     // the profile that joined, even if it has signed out since
    std::string TournamentBucketId;  // the service's id for the player's group
    bool HasClaimedTournamentReward = false;
    int LastShownLeaderboardRank = 0;
    bool InfoViewShown = false;
    bool HasClaimedParticipationRewards = false;

    bool WasJoined() const { return !JoinedInstanceId.empty() || !JoinedProfileId.empty(); }
    // Also true if nobody has joined, or if it's unknown who has.
    bool WasJoinedBy(const std::string& profileId) const {
        return JoinedProfileId.empty() || JoinedProfileId == profileId;
    }
    // Call this when a run ends on this machine because the given profile has no prize. If another
    // profile has joined, or an unknown one (older versions didn't save it), this save forgets that
    // they have joined, so that another machine can go on with the run and still pay.
    void ForgetOtherProfiles(const std::string& profileId);
    void Members(MemberList& m) override;
};

struct TournamentCommonTypeCustomData : FeatureTypeCustomData {
    int TimesSeenInfoView = 0;  // over all runs

    void Members(MemberList& m) override;
};

// Also true if the player has signed out since joining.
bool WasJoined(const ActivatedFeatureInstanceData& run);

// True if the player has signed in to an account since somebody else joined, usually a guest. The
// points stay on this machine, but the account itself hasn't joined yet. False after signing out,
// because everything then waits for the account.
bool MustRejoin(const std::string& joinedAs, const IAccount& account);

// For merges. Fills in who has joined from either save, because older versions don't save it, and
// drop it if a newer version did.
void MergeJoinedProfile(TournamentFeatureInstanceCustomData& toMerge,
                        const TournamentFeatureInstanceCustomData& current,
                        const TournamentFeatureInstanceCustomData& cloud);

// For merges. True if either save has claimed the prize. A claim without having joined doesn't
// count if the player has joined in the other save.
bool IsClaimed(const TournamentFeatureInstanceCustomData& current,
               const TournamentFeatureInstanceCustomData& cloud);

// For merging saves with different runs. Picks the one whose prize is still due, or the earlier one
// if both are. The later run can then be joined again, in the same group. If no prize is due, picks
// the later run.
ActivatedFeature PickRunWithPendingPrize(const ActivatedFeature& current,
                                         const ActivatedFeature& cloud);

// The calendar's settings for each run.
struct TournamentFeatureMetaData {
    std::string ObjectiveType;  // what players collect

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
        data->JoinedProfileId = profileId;
        data->TournamentBucketId = tournamentBucketId;
        userSettings.SaveLocalSettings();
    }
    bool TournamentShouldEnd() const override { return this->ShouldDeactivateFeature(); }
    bool IsNextRunAvailable() const {
        const auto next = this->featureManager.GetAvailableFeature(this->featureHandler);
        return next && next->Id != this->FeatureID();
    }
    // Call this if the service has no entry for the profile. True if the run can then be closed. If
    // another profile has joined, its prize waits until that profile is back or the next run is
    // available.
    bool HasNoPrizeFor(const std::string& profileId) const {
        const auto data = GetInstanceCustomData();
        return !data || data->WasJoinedBy(profileId) || IsNextRunAvailable();
    }
    // False while the account that joined is signed out, because a guest's own result would be paid
    // instead of the account's. That changes when the next run is available.
    bool CanRequestEnd(const IAccount& account) const {
        return account.IsUserLoggedIn() || HasNoPrizeFor(account.GetProfile().Id);
    }

protected:
    ActivatedFeature Active() const {
        return this->featureManager.GetActivatedFeature(this->featureHandler);
    }

    IUserSettings& userSettings;
};

// ---------------------------------------------------------------- access to parts of the data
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

// ---------------------------------------------------------------- the info view
// The info view only opens by itself the first few times.
struct ITournamentInfoViewModel {
    virtual ~ITournamentInfoViewModel() = default;
    virtual bool ShouldShowInfoView() const = 0;
    virtual void MarkInfoViewAsSeen() = 0;
    virtual bool HasSeenInfoViewInCurrentFeatureInstance() const = 0;
};

// Config must have a member TimesToShowInfoView. The handler is the feature's own.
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
        SetSeenInRun();
        userSettings_.SaveLocalSettings();
    }
    bool HasSeenInfoViewInCurrentFeatureInstance() const override {
        const auto run = featureManager_.GetFeatureInstanceCustomData(handler_);
        return run && run->InfoViewShown;
    }

private:
    virtual void SetSeenInRun() {
        if (const auto run = featureManager_.GetFeatureInstanceCustomData(handler_))
            run->InfoViewShown = true;
    }

    const IConfigGetter<Config>& config_;
    IFeatureManager& featureManager_;
    const Handler& handler_;
    IUserSettings& userSettings_;
};

// ---------------------------------------------------------------- level requirements
// How many levels must be won, and how many must be left to play. A run can set the latter itself;
// a value below 0 means that it doesn't.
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
        : mainLevels_(mainLevels), requirements_(std::move(config)) {}
    bool AreLevelRequirementsFulfilled(int minimumLevelsRemainingOfRun) const override;

private:
    const IMainLevels& mainLevels_;
    const std::function<LevelRequirements()> requirements_;
};
}  // namespace tournaments
