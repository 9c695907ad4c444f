// Everything that players do in the attic, with or without an open view. Once Sweep() or Claim()
// has succeeded, the broom is used up or the player has the reward. Views follow the events.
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

    // Passes the cell's x and y. Must be raised after ProgressionChanged, otherwise the view
    // doesn't clear the rest of a finished board, and the next one never appears.
    Event<int, int> HeapCleared;
    Event<int, const PaidReward&> ChestOpened;

    Event<const std::string&>& ItemRevealed() { return gameboard_.OnHiddenItemRevealed; }

    // The board of the current tier, which is started if necessary. Null if there is no run,
    // nothing is left to find, or files are missing.
    IFindHiddenItemsGameboard* OpenGameboard();
    int HeapsLeft() const { return gameboardState_.GetRemainingObstacleCount(); }
    std::deque<bool> Heaps() const { return gameboardState_.Obstacles(); }

    // Both return an error message, or an empty string on success.
    std::string Sweep(int boardX, int boardY);
    std::string Claim(int tierIndex);

    void GrantUnclaimedRewards();  // without showing them

    // True while a view still shows the end of a board. Nothing can be swept then.
    bool isBoardMovingOut = false;

private:
    GameItemsDistributionPackage PrizeOf(int tierIndex) const;
    std::vector<GameItemsDistributionPackage> Unclaimed() const;
    void LogSweep(int boardX, int boardY) const;

    const HiddenItemsPlayServices& services_;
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
