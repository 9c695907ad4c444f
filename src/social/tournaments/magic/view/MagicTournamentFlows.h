// Shimmerfest's flows: joining a run, seeing the standings, and getting the prize at the end.
#pragma once
#include "MagicTournamentScreens.h"
#include "foundation/fibers/fiber.h"
#include "foundation/flows/flow.h"
#include "foundation/flows/running_work.h"
#include "liveops/features/IFeatureActivatorRegistry.h"
#include "liveops/placements/IPlacementRunnable.h"

struct IFeatureSideButtonsRefresher;
struct IRewardFlowFactory;

namespace tournaments {
// Never runs two flows of the same kind at once.
struct IMagicTournamentFlowLauncher {
    virtual ~IMagicTournamentFlowLauncher() = default;
    virtual Routine LaunchStartFlow() = 0;
    virtual Routine LaunchEndFlow() = 0;
};

// ---------------------------------------------------------------- rewards
class MagicTournamentRewardsStartFlow : public IFlow {
public:
    MagicTournamentRewardsStartFlow(MagicTournamentRewards& rewards, IRewardFlowFactory& flows)
        : rewards_(rewards), flows_(flows) {}
    Routine Run() override;

private:
    MagicTournamentRewards& rewards_;
    IRewardFlowFactory& flows_;
};

class MagicTournamentRewardsEndFlow : public IFlow {
public:
    MagicTournamentRewardsEndFlow(MagicTournamentRewards& rewards, IRewardFlowFactory& flows)
        : rewards_(rewards), flows_(flows) {}
    Routine Run() override;

private:
    MagicTournamentRewards& rewards_;
    IRewardFlowFactory& flows_;
};

// Only pays rewards and shows them.
class MagicTournamentRewardsFlowLauncher : public IMagicTournamentFlowLauncher {
public:
    MagicTournamentRewardsFlowLauncher(IFlowStack& flowStack, MagicTournamentRewards& rewards,
                                       IRewardFlowFactory& flows)
        : flowStack_(flowStack), rewards_(rewards), flows_(flows) {}
    Routine LaunchStartFlow() override;
    Routine LaunchEndFlow() override;

private:
    IFlowStack& flowStack_;
    MagicTournamentRewards& rewards_;
    IRewardFlowFactory& flows_;
};

// ---------------------------------------------------------------- the player's flows
struct MagicTournamentFlowServices {
    const MagicTournamentScreens& screens;
    MagicTournamentSystem& system;
    MagicTournamentRepeatChecker& repeatChecker;
    MagicTournamentRewardsFlowLauncher& rewards;
    IFlowStack& flowStack;
    IAccount& account;
    IFeatureSideButtonsRefresher& sideButtons;
    const IInternetConnectionStatus& connection;

    bool HasPrizeOfOtherProfile() const;
    bool MustRejoin() const;  // false while the account that joined is signed out
};

// Joins a run, or shows the standings if the player has already joined.
class MagicTournamentStartFlow : public IFlow {
public:
    explicit MagicTournamentStartFlow(const MagicTournamentFlowServices& services)
        : services_(services) {}
    Routine Run() override;

private:
    bool ShouldShowIntro() const;
    Routine EnsureProfile(EnumeratorResult<bool> isThere) const;
    Routine ShowBoard() const;
    Routine Join() const;

    const MagicTournamentFlowServices& services_;
};

class MagicTournamentEndFlow : public IFlow {
public:
    explicit MagicTournamentEndFlow(const MagicTournamentFlowServices& services)
        : services_(services) {}
    Routine Run() override;

private:
    const MagicTournamentFlowServices& services_;
};

class MagicTournamentFeatureActivator;

class MagicTournamentFlowLauncher : public IMagicTournamentFlowLauncher {
public:
    explicit MagicTournamentFlowLauncher(const MagicTournamentFlowServices& services)
        : services_(services) {}
    Routine LaunchStartFlow() override;
    Routine LaunchEndFlow() override;  // also starts the next run if the player has bought one

private:
    const MagicTournamentFlowServices& services_;
};

// Shows the intro of a new Shimmerfest, continues after a paid retry, and shows the end of a run.
class MagicTournamentPlacement : public IRunnableNoBreak {
public:
    MagicTournamentPlacement(const MagicTournamentFlowServices& services,
                             MagicTournamentFlowLauncher& launcher,
                             const MagicTournamentRewards& rewards,
                             MagicTournamentFeatureActivator& activator)
        : services_(services), launcher_(launcher), rewards_(rewards), activator_(activator) {}
    std::string ID() const override { return MagicTournamentFeatureName::PASCAL_NAME; }
    Routine Run(IPlacementViewPresenter& viewPresenter) override;

private:
    Routine ShowIntroViews(IViewPresentation* presenter) const;

    const MagicTournamentFlowServices& services_;
    MagicTournamentFlowLauncher& launcher_;
    const MagicTournamentRewards& rewards_;
    MagicTournamentFeatureActivator& activator_;
};

// Begins a Shimmerfest, and closes it when no prize is due and the player can't join any more. In
// between, sends points again after a failed request, and joins again after the player has signed
// in.
class MagicTournamentFeatureActivator : public IFeatureActivator {
public:
    MagicTournamentFeatureActivator(const MagicTournamentFlowServices& services,
                                    const MagicTournamentRewards& rewards,
                                    MagicTournamentRepeater& repeater,
                                    std::function<bool()> isMainScreenFree)
        : services_(services),
          rewards_(rewards),
          repeater_(repeater),
          isMainScreenFree_(std::move(isMainScreenFree)) {}
    void Run() override;
    // Lets a pop-up pay the prize of a Shimmerfest that is over, if the service answers soon. The
    // next one only begins on the next return to the main screen.
    Routine PayDuringPopUps();

private:
    void SendMissingPoints();
    void Close();
    Routine Rejoin() const;
    Routine PayAndClose();

    const MagicTournamentFlowServices& services_;
    const MagicTournamentRewards& rewards_;
    MagicTournamentRepeater& repeater_;
    const std::function<bool()> isMainScreenFree_;
    bool isFetchingEnd_ = false, isPayingDuringPopUps_ = false;
    const std::shared_ptr<void> work_ =
        RunningWork::Add("end of the tournament", [this] { return isFetchingEnd_; });
    Fiber fiber_, sending_;
};
}  // namespace tournaments
