// What a player does in the attic, by the open view or without one. Each stroke and each chest is
// done and paid for when the call returns; views follow the events.
#pragma once
#include "FindHiddenItemsGameboard.h"
#include "rewards/core/PayReward.h"

class HiddenItemsAnalytics;
struct IFeatureEvents;
struct IInventoryService;
struct IUserSettings;

struct HiddenItemsPlayServices {
    IVisualRewardFactory& visualRewardFactory;
    IGameItemsDistributor& distributor;
    IInventoryService& inventory;
    IUserSettings& userSettings;
    IFeatureEvents& features;
};

class HiddenItemsPlay {
public:
    HiddenItemsPlay(const HiddenItemsPlayServices& services, IFindHiddenItemsContent& content,
                    const IFindHiddenItemsActivator& activator,
                    const IFindHiddenItemsProgression& progression,
                    IFindHiddenItemsRewards& rewards, IHiddenItemsEvents& events,
                    FindHiddenItemsGameboardStateController& gameboardState,
                    const FindHiddenItemsGameboardFactory& gameboards,
                    const HiddenItemsAnalytics& analytics);

    Event<int, int> HeapCleared;  // tells the cell
    Event<int, const PaidReward&> ChestOpened;

    Event<const std::string&>& ItemRevealed() { return gameboard_.OnHiddenItemRevealed; }

    // Of the present tier, begun if it isn't yet. Null: there is no run, or nothing left to find.
    IFindHiddenItemsGameboard* OpenGameboard();
    int HeapsLeft() const { return gameboardState_.GetRemainingObstacleCount(); }
    std::deque<bool> Heaps() const { return gameboardState_.Obstacles(); }

    // These say why not, or nothing.
    std::string Sweep(int boardX, int boardY);
    std::string Claim(int tierIndex);

    void GiveUnclaimed();  // without a show

    bool isBoardLeaving = false;  // a view shows how a cleared one ends: nobody sweeps meanwhile

private:
    GameItemsDistributionPackage PrizeOf(int tierIndex) const;
    std::vector<GameItemsDistributionPackage> Unclaimed() const;
    void TellStroke(int boardX, int boardY) const;

    const HiddenItemsPlayServices& s_;
    IFindHiddenItemsContent& content_;
    const IFindHiddenItemsActivator& activator_;
    const IFindHiddenItemsProgression& progression_;
    IFindHiddenItemsRewards& rewards_;
    FindHiddenItemsGameboardStateController& gameboardState_;
    const FindHiddenItemsGameboardFactory& gameboards_;
    const HiddenItemsAnalytics& analytics_;
    FindHiddenItemsGameboard gameboard_;
    const Connection tierCompleted_, rewardCollected_, dropped_;
};
