// What Shimmerfest pays, and the retry that can be bought. What is paid is marked, given and
// written in one call: it can't be lost, or given twice. Only showing it takes time.
#pragma once
#include "MagicTournamentFeature.h"
#include "foundation/fibers/enumerator_result.h"
#include "rewards/core/PayReward.h"

struct IInventoryService;
struct IShopViewFlowFactory;

namespace tournaments {
class MagicTournamentRewards {
public:
    using Paid = PaidReward;  // none: there is nothing to show

    MagicTournamentRewards(MagicTournamentActivation& activation,
                           const ITimeLimitedTournamentModel& model, const MagicConfig& config,
                           IVisualRewardFactory& visualRewardFactory,
                           IGameItemsDistributor& distributor, IUserSettings& userSettings)
        : activation_(activation),
          model_(model),
          config_(config),
          visualRewardFactory_(visualRewardFactory),
          distributor_(distributor),
          userSettings_(userSettings) {}

    bool StartRewardClaimed() const { return activation_.Data()->StartRewardClaimed; }
    bool EndRewardClaimed() const { return activation_.Data()->HasClaimedTournamentReward; }
    bool CanBeSettled() const { return EndRewardClaimed() || model_.FinalRankPresented(); }
    // What the run says counts before the settings.
    std::optional<GameItemsPackage> GetStartRewardsGameItemsPackage() const;
    std::optional<GameItemsPackage> GetEndRewardsGameItemsPackage(int rank) const;

    void PayStart();
    void PayEnd();  // only after the service has confirmed the rank
    void GiveBackRetry(int cost);
    // These pay, too, if nobody has yet. Each payment is shown once.
    Paid ClaimStart();
    Paid ClaimEnd();
    // What another device of the player pays as well.
    std::string CommonName(std::string_view prize) const;

private:
    Paid Pay(std::string_view prize, const GameItemsPackage& package,
             const std::function<void()>& mark);
    MagicTournamentPrizes OfRun() const;

    MagicTournamentActivation& activation_;
    const ITimeLimitedTournamentModel& model_;
    const MagicConfig& config_;
    IVisualRewardFactory& visualRewardFactory_;
    IGameItemsDistributor& distributor_;
    IUserSettings& userSettings_;
    Paid startNotShown_, endNotShown_;
};

// Whether there may be another run of the same feast.
class MagicTournamentRepeatChecker {
public:
    MagicTournamentRepeatChecker(MagicTournamentActivation& activation,
                                 const ITimeLimitedTournamentModel& model,
                                 const MagicConfig& config)
        : activation_(activation), model_(model), config_(config) {}

    bool RepeatingTournament() const { return activation_.Data()->RepeatingTournament; }
    bool CanRepeatTournament() const;  // the time of day doesn't matter here
    int GetRetryCost() const;
    bool CanAddUnlimitedLives() const;
    void RepeatTournament();  // from here on nobody has joined
    bool WaitsToBeJoined() const;
    void SetRepeatingTournament(bool waits);

private:
    MagicTournamentActivation& activation_;
    const ITimeLimitedTournamentModel& model_;
    const MagicConfig& config_;
};

// Takes the coins. First comes what the run before has won, then the new run, all in one call.
class MagicTournamentRepeater {
public:
    MagicTournamentRepeater(IInventoryService& inventory, IShopViewFlowFactory& shopViewFlowFactory,
                            MagicTournamentRewards& rewards, MagicTournamentRepeatChecker& checker,
                            IUserSettings& userSettings)
        : inventory_(inventory),
          shopViewFlowFactory_(shopViewFlowFactory),
          rewards_(rewards),
          checker_(checker),
          userSettings_(userSettings) {}

    // Who has too few coins gets to see the shop, and asks again.
    Routine TryAndRepeatTournament(EnumeratorResult<bool> repeatResult);
    void GiveBack();  // a retry that can't be joined any more

private:
    IInventoryService& inventory_;
    IShopViewFlowFactory& shopViewFlowFactory_;
    MagicTournamentRewards& rewards_;
    MagicTournamentRepeatChecker& checker_;
    IUserSettings& userSettings_;
};
}  // namespace tournaments
