// Puts the boosters of the player's tier on the board when a level starts.
#pragma once
#include "IWinStreak.h"
#include "IWinStreakFlow.h"
#include "engine/node/node.h"

class WinStreakRewardDelivery;

// Leaves out boosters that boards can't place, and logs them.
std::vector<WinStreakItemAmount> DeliverableBoosters(TierRewards rewards);

class WinStreakFlow : public IWinStreakFlow {
public:
    WinStreakFlow(const IWinStreak& winStreak, IGameboardFacade& gameboard,
                  IGameViewController& gameViewController)
        : winStreak_(winStreak), gameboard_(gameboard), gameViewController_(gameViewController) {}
    Routine RunFrom(std::string elementId) override;

private:
    Routine GiveRewards(Ref<WinStreakRewardDelivery> delivery,
                        std::vector<WinStreakItemAmount> boosters, int tier);
    Routine PlaceBooster(std::string item, float delay, Ref<WinStreakRewardDelivery> delivery);

    const IWinStreak& winStreak_;
    IGameboardFacade& gameboard_;
    IGameViewController& gameViewController_;
    Ref<Node> gameView_;
};

// For levels that don't count for the streak.
struct DummyWinStreakFlow : IWinStreakFlow {
    Routine RunFrom(std::string) override { return {}; }
};

class WinStreakProgressFlow : public IWinStreakProgressFlow {
public:
    explicit WinStreakProgressFlow(const IWinStreak& winStreak) : winStreak_(winStreak) {}
    Routine AnimateIn(IViewElementsAnimator& animator, IViewElementsAttacher& attacher,
                      std::string elementId) override;
    Routine AnimateOut(IViewElementsAnimator& animator, std::string elementId,
                       float delay) override;

private:
    const IWinStreak& winStreak_;
};

class WinStreakFlowFactory : public IWinStreakFlowFactory {
public:
    explicit WinStreakFlowFactory(const IWinStreak& winStreak) : winStreak_(winStreak) {}
    std::unique_ptr<IWinStreakFlow> CreateRewardFlow(const ILevelInfo& flowInfo,
                                                     IGameViewController& gameViewController,
                                                     IGameboardFacade& gameboard) override;
    std::unique_ptr<IWinStreakProgressFlow> CreateProgressFlow() override {
        return std::make_unique<WinStreakProgressFlow>(winStreak_);
    }

private:
    const IWinStreak& winStreak_;
};
