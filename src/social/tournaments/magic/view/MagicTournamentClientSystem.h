// Connects Shimmerfest's views, flows and commands.
#pragma once
#include "MagicTournamentButton.h"
#include "MagicTournamentInLevels.h"
#include "social/tournaments/common/view/MainScreenNavigator.h"

class Commands;
struct IFeatureSideButtonsRegistry;
struct IFeatureTimerRegistry;
struct IMainFlowPlacementsInvoker;
struct IMainViewController;

namespace tournaments {
struct MagicTournamentClientServices {
    const MagicTournamentFlowServices& flows;
    const MagicTournamentScreenServices& screens;
    IFeatureSideButtonAnimatorRegistry& buttonAnimators;
    IFeatureSideButtonsRegistry& sideButtons;
    IFeatureActivatorRegistry& activators;
    IPlacementRunnableRegistry& placements;
    IFeatureTimerRegistry& timers;
    IViewStack& viewStack;
    IMainViewController& mainViews;
    const IMainFlowPlacementsInvoker& popUps;
};

class MagicTournamentClientSystem {
public:
    explicit MagicTournamentClientSystem(const MagicTournamentClientServices& services);

    MagicTournamentFlowLauncher launcher;
    MagicTournamentTimer timer;

private:
    MagicTournamentFeatureActivator activator_;
    MagicTournamentPlacement placement_;
    MagicTournamentSideButton button_;
};

// ---------------------------------------------------------------- commands
struct MagicTournamentCommandServices {
    Commands& commands;
    MagicTournamentClientSystem& client;
    const MagicTournamentClientServices& services;
    MagicTournamentLevels& levels;
    const IInventoryService& inventory;
};

class MagicTournamentCommands {
public:
    explicit MagicTournamentCommands(const MagicTournamentCommandServices& services);

private:
    bool Check(std::string_view problem) const;  // if there's a problem, the command fails
    std::string FindJoinProblem() const;
    Routine Join();
    Routine Settle();
    Routine Print() const;
    void Collect(int tokens) const;
    std::string State() const;
    bool HasPrize() const;  // from a run that is over

    const MagicTournamentCommandServices& services_;
    MagicTournamentSystem& system_;
    const MagicTournamentScreenServices& screens_;
    MainScreenNavigator navigator_;
};
}  // namespace tournaments
