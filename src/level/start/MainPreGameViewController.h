// Runs the view before a main level. The boosters that the player picks are taken from the
// inventory when the level starts, and are then put on the board.
#pragma once
#include "MainPreGameView.h"
#include "foundation/fibers/fiber.h"
#include "level/boosters/IBoosterRefiller.h"
#include "level/session/ILevelFlowPreAttempt.h"

#include <deque>

// Declares the flow that runs the full booster view for one attempt, with the services it borrows.
// Its state lies in a few fields that event handlers and fibers write while the main routine
// waits: the booster lists, the decision and the ad reward flag. The routine goes on once a
// decision is made, or the view is gone, and the refill and exit fibers have ended.
struct GameItemAmount;
struct IBoosterModel;
struct IInventoryManager;
struct IRewardedAdsViewControllerFactory;
struct IUnlimitedItemsService;
struct IViewPresentation;

struct MainPreGameServices {
    // Copies of this struct share the same services, so each service must outlive everything that
    // holds a copy.
    const IBoosterModel& boosters;
    IBoosterRefillerFactory& boosterRefillerFactory;
    IInventoryManager& inventoryManager;
    IViewPresentation& viewPresentation;
    const IUnlimitedItemsService& unlimitedItems;
    IRewardedAdsViewControllerFactory& rewardedAdsViewControllerFactory;
};

class MainPreGameViewController : public ILevelFlowPreAttempt {
public:
    explicit MainPreGameViewController(const MainPreGameServices& services);
    Routine Run(PreAttemptData& preAttemptData, ILevelSessionDataWriter& sessionData,
                EnumeratorResult<bool> wasAbandoned) override;

private:
    enum class MainPreGameViewState { Undetermined, Play, Exit };

    Routine RunView(PreAttemptData* data, const ILevelSessionDataWriter* session,
                    EnumeratorResult<bool> wasAbandoned);
    void OpenView(const ILevelSessionDataWriter& session);
    Routine WaitForDecision();
    bool IsDecided() const;

    void RefreshBoosters();
    void RefreshAvailable();
    void ShowBoosters() const;
    void StartUnlimitedTimers();
    Routine RunUnlimitedTimer(std::string booster);
    void HandleBoosterClicked(const std::string& booster);
    void Refill(const std::string& booster);

    void HandleExit();
    Routine WarnBeforeExit();
    static void AddRewards(PreAttemptData& data, const std::vector<GameItemAmount>& rewards);
    void UpdateResultData(PreAttemptData& data) const;
    void ConsumePickedBoosters() const;

    const MainPreGameServices services_;
    const std::vector<IBoosterDefinition*> offeredBoosters_;
    PreGameBoosterState boosters_;
    int levelNumber_ = 0;
    Ref<MainPreGameView> view_;
    MainPreGameViewState state_ = MainPreGameViewState::Undetermined;
    // Decides whether leaving needs a warning, and stays true once set.
    bool hasAdRewards_ = false;
    std::vector<Connection> connections_;
    // IsDecided and the guards against a second start rely on a fiber that was never started
    // counting as terminated.
    Fiber boosterRefillFiber_, exitFiber_;
    // A deque doesn't move the fibers already in it when another is added at the end.
    std::deque<Fiber> unlimitedFibers_;
};
