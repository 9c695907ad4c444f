// In place of a bar of the streak: who has just lost one can buy it back before the next level.
#pragma once
#include "engine/node/node.h"
#include "foundation/fibers/fiber.h"

class WinStreakProgressBarPreGame;
class WinStreakRefillWidget;
struct IShopViewFlowFactory;
struct IWinStreak;
struct IWinStreakAvailability;
struct IWinStreakRefill;

struct WinStreakRefillServices {
    IWinStreak& winStreak;
    IWinStreakAvailability& availability;
    IWinStreakRefill& refill;
    IShopViewFlowFactory& shopViewFlowFactory;
};

struct IInjectWinStreakRefill {
    virtual ~IInjectWinStreakRefill() = default;
    virtual void Inject(WinStreakRefillServices& services) = 0;
};

class WinStreakRefillOffer : public Component, public IInjectWinStreakRefill {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override { fiber_.Step(); }
    void Inject(WinStreakRefillServices& services) override;

private:
    Routine Offer(WinStreakRefillServices* services);
    static Routine Sell(WinStreakRefillServices* services, Ref<WinStreakRefillWidget> widget);

    Ref<WinStreakProgressBarPreGame> bar_;
    Ref<Node> streak_, pivot_;  // what the bar shows, and where the offer stands meanwhile
    Fiber fiber_{FiberBucket::Manual};
};
