// Shimmerfest's prizes, and the retry that players can buy. A prize is marked, granted and saved in
// one call, so it can't be lost or granted twice. Only showing it takes time.
#pragma once
#include "MagicTournamentFeature.h"
#include "foundation/fibers/enumerator_result.h"
#include "rewards/core/PayReward.h"

struct IInventoryService;
struct IShopViewFlowFactory;

namespace tournaments {
class MagicTournamentRewards {
public:
    using Paid = PaidReward;  // null if there's nothing to show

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
    bool IsEndRewardReady() const { return EndRewardClaimed() || model_.FinalRankPresented(); }
    // A Shimmerfest's own prizes replace those in the configuration.
    std::optional<GameItemsPackage> GetStartRewardsGameItemsPackage() const;
    std::optional<GameItemsPackage> GetEndRewardsGameItemsPackage(int rank) const;

    void PayStart();
    void PayEnd();  // does nothing until the service has confirmed the rank
    void RefundRetry(int cost);
    // Each returns what has to be shown, once for each payment. If the prize isn't paid yet, it's
    // paid first.
    Paid ClaimStart();
    Paid ClaimEnd();
    // Identifies a payment on all of the player's devices, so that only one of them makes it.
    std::string MakePrizeId(std::string_view prize) const;

private:
    Paid Pay(std::string_view prize, const GameItemsPackage& package,
             const std::function<void()>& mark);
    MagicTournamentPrizes GetRunPrizes() const;

    MagicTournamentActivation& activation_;
    const ITimeLimitedTournamentModel& model_;
    const MagicConfig& config_;
    IVisualRewardFactory& visualRewardFactory_;
    IGameItemsDistributor& distributor_;
    IUserSettings& userSettings_;
    Paid unshownStartReward_, unshownEndReward_;
};

// Decides whether the player may try again in the same Shimmerfest.
class MagicTournamentRepeatChecker {
public:
    MagicTournamentRepeatChecker(MagicTournamentActivation& activation,
                                 const ITimeLimitedTournamentModel& model,
                                 const MagicConfig& config)
        : activation_(activation), model_(model), config_(config) {}

    bool RepeatingTournament() const { return activation_.Data()->RepeatingTournament; }
    bool CanRepeatTournament() const;  // doesn't check the time left
    int GetRetryCost() const;
    bool CanAddUnlimitedLives() const;
    void RepeatTournament();  // the player then has to join again
    bool IsWaitingToBeJoined() const;
    void SetRepeatingTournament(bool waits);

private:
    MagicTournamentActivation& activation_;
    const ITimeLimitedTournamentModel& model_;
    const MagicConfig& config_;
};

// Sells a retry. Takes the coins, pays the prize of the last run and prepares the new one, all in
// one call.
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

    // If the player has too few coins, opens the shop instead and returns false.
    Routine TryAndRepeatTournament(EnumeratorResult<bool> repeatResult);
    void RefundRetry();  // refunds a retry that can't be joined any more

private:
    IInventoryService& inventory_;
    IShopViewFlowFactory& shopViewFlowFactory_;
    MagicTournamentRewards& rewards_;
    MagicTournamentRepeatChecker& checker_;
    IUserSettings& userSettings_;
};
}  // namespace tournaments
