// The data that the views of the mail run show: the current progress, and the previous one, from
// which the views animate the change.
#pragma once
#include "ILevelRush.h"
#include "LevelRushData.h"

struct IUserSettings;
template <class T> struct IConfigGetter;
template <class T> struct IUserSettingsGetter;

// A snapshot of the progress.
struct ViewProgress : ILevelRushProgression {
    ViewProgress() = default;
    explicit ViewProgress(const ILevelRushProgression& progression);

    int AttemptsRemaining() const override { return attemptsRemaining; }
    int AttemptsAllowed() const override { return attemptsAllowed; }
    int CurrentTierIndex() const override { return currentTierIndex; }
    int SuccessThisTier() const override { return successThisTier; }
    int SuccessesRequiredThisTier() const override { return successesRequiredThisTier; }
    int CurrentStage() const override { return currentStage; }

    int attemptsRemaining = 0, attemptsAllowed = 0, currentTierIndex = 0, successThisTier = 0,
        successesRequiredThisTier = 0, currentStage = 0;
};

// The previous progress. It's stored, so that the track still moves from there after a restart.
struct PersistentProgression : ViewProgress {
    std::string FeatureInstanceId;  // the run that it belongs to

    void Members(MemberList& m);
    void Update(std::string featureInstanceId, const ILevelRushProgression& progression);
    void MergeFromOther(const PersistentProgression& newest, const PersistentProgression* last);
};

// The present at the end of a street.
struct ViewReward {
    enum class ClaimState { Locked, Claimable, Claimed };

    GameItemsPackage Items;
    ClaimState Availability = ClaimState::Locked;
    int SuccessesForCompletion = 0;
    int CumulativeSuccessesToUnlock = 0;  // won levels, which is also the number of the stage
    int TierIndex = 0;
};
std::vector<ViewReward> CreateViewRewards(const ILevelRushTiers& tiers,
                                          const ILevelRushRewards& rewards,
                                          const ILevelRushProgression& progression);

struct IProgressViewState {
    virtual ~IProgressViewState() = default;
    virtual ViewProgress Current() const = 0;
    virtual ViewProgress Previous() const = 0;  // same as Current if nothing is stored for this run
    virtual void OverwritePreviousWithCurrent() = 0;
};

class ProgressViewState : public IProgressViewState {
public:
    ProgressViewState(IUserSettings& userSettings,
                      const IUserSettingsGetter<PersistentProgression>& shown,
                      ILevelRushActivator& activator, const ILevelRushProgression& progression,
                      ILevelRushClientLevelResult& levels);

    ViewProgress Current() const override { return ViewProgress(progression_); }
    ViewProgress Previous() const override;
    void OverwritePreviousWithCurrent() override;

private:
    IUserSettings& userSettings_;
    const IUserSettingsGetter<PersistentProgression>& shownProgress_;
    const ILevelRushActivator& activator_;
    const ILevelRushProgression& progression_;
    const Connection activated_, levelCompleted_;
};

// The text of the clock: the time left, such as "2d 5h", or the state of the run, such as "CLAIM".
// If no run is active, the level at which the mail run unlocks.
class ViewTime {
public:
    ViewTime(const ILevelRushActivator& activator, const ILevelRushProgression& progression,
             const ILevelRushRewards& rewards, const IConfigGetter<LevelRushConfig>& config)
        : activator_(activator), progression_(progression), rewards_(rewards), config_(config) {}
    std::string GetTime() const;

private:
    const ILevelRushActivator& activator_;
    const ILevelRushProgression& progression_;
    const ILevelRushRewards& rewards_;
    const IConfigGetter<LevelRushConfig>& config_;
};
