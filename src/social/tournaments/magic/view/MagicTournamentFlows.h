// The ways of the player through Shimmerfest: into a run, to its board, and out of it with a prize.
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
// Never two flows of one kind at once.
struct IMagicTournamentFlowLauncher {
    virtual ~IMagicTournamentFlowLauncher() = default;
    virtual Routine LaunchStartFlow() = 0;
    virtual Routine LaunchEndFlow() = 0;
};

// ---------------------------------------------------------------- presents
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

// Only pays, and shows it.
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

// ---------------------------------------------------------------- the player's ways
struct MagicTournamentFlowServices {
    const MagicTournamentScreens& screens;
    MagicTournamentSystem& system;
    MagicTournamentRepeatChecker& repeatChecker;
    MagicTournamentRewardsFlowLauncher& rewards;
    IFlowStack& flowStack;
    IAccount& account;
    IFeatureSideButtonsRefresher& sideButtons;
    const IInternetConnectionStatus& connection;

    bool WaitsForAnother() const;  // a prize, for whoever has signed out since joining
    bool HasToJoinAnew() const;    // whoever has signed in or out since
};

// Into a run, or to the board of the one that goes on.
class MagicTournamentStartFlow : public IFlow {
public:
    explicit MagicTournamentStartFlow(const MagicTournamentFlowServices& services) : s_(services) {}
    Routine Run() override;

private:
    bool ShouldShowIntro() const;
    Routine EnsureProfile(EnumeratorResult<bool> isThere) const;
    Routine ShowBoard() const;
    Routine Join() const;

    const MagicTournamentFlowServices& s_;
};

class MagicTournamentEndFlow : public IFlow {
public:
    explicit MagicTournamentEndFlow(const MagicTournamentFlowServices& services) : s_(services) {}
    Routine Run() override;

private:
    const MagicTournamentFlowServices& s_;
};

class MagicTournamentFeatureActivator;

class MagicTournamentFlowLauncher : public IMagicTournamentFlowLauncher {
public:
    explicit MagicTournamentFlowLauncher(const MagicTournamentFlowServices& services)
        : s_(services) {}
    Routine LaunchStartFlow() override;
    Routine LaunchEndFlow() override;  // and into the next run, if it was bought there

private:
    const MagicTournamentFlowServices& s_;
};

// Greets the player, leads on after a retry was bought, and shows how a run has ended.
class MagicTournamentPlacement : public IRunnableNoBreak {
public:
    MagicTournamentPlacement(const MagicTournamentFlowServices& services,
                             MagicTournamentFlowLauncher& launcher,
                             const MagicTournamentRewards& rewards,
                             MagicTournamentFeatureActivator& activator)
        : s_(services), launcher_(launcher), rewards_(rewards), activator_(activator) {}
    std::string ID() const override { return MagicTournamentFeatureName::PASCAL_NAME; }
    Routine Run(IPlacementViewPresenter& viewPresenter) override;

private:
    Routine Greet(IViewPresentation* presenter) const;

    const MagicTournamentFlowServices& s_;
    MagicTournamentFlowLauncher& launcher_;
    const MagicTournamentRewards& rewards_;
    MagicTournamentFeatureActivator& activator_;
};

// Begins a feast, and closes it when its prize is paid or the service has none. In between it sends
// what a failed answer has left behind, and joins anew for whoever has signed in.
class MagicTournamentFeatureActivator : public IFeatureActivator {
public:
    MagicTournamentFeatureActivator(const MagicTournamentFlowServices& services,
                                    const MagicTournamentRewards& rewards,
                                    MagicTournamentRepeater& repeater,
                                    std::function<bool()> isMainScreenFree)
        : s_(services),
          rewards_(rewards),
          repeater_(repeater),
          isMainScreenFree_(std::move(isMainScreenFree)) {}
    void Run() override;
    // A pop-up's turn for the prize of a feast that is over, if the service answers soon. Whatever
    // would follow it waits for the next return.
    Routine PayInTurn();

private:
    void SendWhatIsMissing();
    void Close();
    Routine JoinAnew() const;
    Routine PayAndClose();

    const MagicTournamentFlowServices& s_;
    const MagicTournamentRewards& rewards_;
    MagicTournamentRepeater& repeater_;
    const std::function<bool()> isMainScreenFree_;
    bool isAsking_ = false, hasTurn_ = false;
    const std::shared_ptr<void> work_ =
        RunningWork::Add("end of the tournament", [this] { return isAsking_; });
    Fiber fiber_, sending_;
};
}  // namespace tournaments
