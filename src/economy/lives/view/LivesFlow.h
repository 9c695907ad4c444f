// A visit to the lives screen, where players wait for the next life or buy a refill.
#pragma once
#include "economy/lives/ILivesFlowFactory.h"
#include "economy/lives/ILivesManager.h"
#include "engine/node/node.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/fiber.h"

struct IFreeLivesFlow;
struct ILivesRules;
struct ILivesView;
struct IRequestLives;
struct IShopViewFlowFactory;
struct ISpendItemAnimationFlowFactory;
struct IViewPresentation;

// Sells a full refill for coins, but only to players without lives. Those with too few coins are
// sent to the shop first.
class RefillLivesFlow {
public:
    RefillLivesFlow(ILivesManager& livesManager, IShopViewFlowFactory& shopViewFlowFactory,
                    IInventoryService& inventory, ILivesRules& livesRules)
        : livesManager_(livesManager),
          shopViewFlowFactory_(shopViewFlowFactory),
          inventory_(inventory),
          livesRules_(livesRules) {}
    Routine Run(EnumeratorResult<bool> succeeded) const;

private:
    bool CanPay() const;

    const ILivesManager& livesManager_;
    IShopViewFlowFactory& shopViewFlowFactory_;
    IInventoryService& inventory_;
    const ILivesRules& livesRules_;
};

struct LivesFlowServices {
    ILivesManager& livesManager;
    IInventoryService& inventory;
    ILivesRules& livesRules;
    IRequestLives& requestLives;
    IFreeLivesFlow& freeLivesFlow;
    IViewPresentation& viewPresentation;
    ISpendItemAnimationFlowFactory& animationFlowFactory;
    RefillLivesFlow& refillLivesFlow;
};

class LivesFlow : public ILivesFlow, public std::enable_shared_from_this<LivesFlow> {
public:
    explicit LivesFlow(const LivesFlowServices& services) : services_(services) {}
    Routine Run() override;
    void CloseViewAfterRefill() override { closeViewAfterRefill_ = true; }

private:
    void ShowView();
    void CloseView();
    std::vector<Connection> ConnectEvents();
    void UpdateView(const LivesChangedInfo& info);
    bool IsOver() const;
    Routine BuyLives();
    Routine GetFreeLives();
    Routine WaitBeforeClosing(Ref<ILivesView> view) const;

    const LivesFlowServices services_;
    Ref<ILivesView> view_;
    LivesChangedInfo currentLivesInfo_;
    bool closeViewAfterRefill_ = false, refilled_ = false, gotFreeLife_ = false;
    bool dismissed_ = false, goToRequestLives_ = false;
    Fiber buyLivesFlowFiber_, freeLivesFlowFiber_;
};

class LivesSystem : public ILivesFlowFactory {
public:
    explicit LivesSystem(const LivesFlowServices& services) : services_(services) {}
    std::shared_ptr<ILivesFlow> Create() override { return std::make_shared<LivesFlow>(services_); }

private:
    const LivesFlowServices services_;
};
