// Replaces a bar of the streak after the player has lost it, and sells the streak back until the
// next level begins.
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
    Routine ShowOffer(WinStreakRefillServices* services);
    static Routine RunOffer(WinStreakRefillServices* services, Ref<WinStreakRefillWidget> widget);

    Ref<WinStreakProgressBarPreGame> bar_;
    Ref<Node> barContent_, pivot_;  // the bar's content, and the place for the offer
    Fiber fiber_{FiberBucket::Manual};
};
