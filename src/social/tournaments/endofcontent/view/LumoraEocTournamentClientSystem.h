// Connects the Golden Thimble's views, flows and commands.
#pragma once
#include "LumoraEocFeatureButton.h"
#include "LumoraEocInLevels.h"
#include "LumoraEocTournamentFlows.h"
#include "social/tournaments/common/view/MainScreenNavigator.h"

class Commands;

namespace tournaments {
struct LumoraEocTournamentClientServices {
    const LumoraEocTournamentFlowServices& flows;
    IFlowStack& flowStack;
    IMainProgressionModel& mainProgression;
    IFeatureSideButtonsRegistry& sideButtons;
    IPlacementRunnableRegistry& placements;
    IFeatureTimerRegistry& timers;
};

class LumoraEocTournamentClientSystem {
public:
    explicit LumoraEocTournamentClientSystem(const LumoraEocTournamentClientServices& services);

    Routine StartFlow();  // does nothing if it's already running

private:
    const LumoraEocTournamentClientServices& services_;
    const LumoraEocTournamentEndFlow endFlow_;
    LumoraEocTournamentTimer timer_;
    LumoraEocTournamentPlacement placement_;
    LumoraEocTournamentFeatureButtonFactory button_;
    const LumoraEocTournamentFeatureButtonLifecycleHandler buttons_;
};

// ---------------------------------------------------------------- commands
struct LumoraEocTournamentCommandServices {
    Commands& commands;
    LumoraEocTournamentClientSystem& client;
    const LumoraEocTournamentFlowServices& flows;
    IFeatureManager& featureManager;
    IAccount& account;
};

class LumoraEocTournamentCommandHandler {
public:
    explicit LumoraEocTournamentCommandHandler(const LumoraEocTournamentCommandServices& services);

private:
    void AddViewCommands();
    bool Check(std::string_view problem) const;  // if there's a problem, the command fails
    bool IsPlaying() const;                      // has joined, and the run isn't over
    std::string FindJoinProblem() const;
    std::string State() const;
    void Print() const;
    Routine Join();
    Routine Open();
    Routine Settle();
    Routine ShowEnd() const;
    void SetScore(int score);
    void Show(const std::function<Routine()>& view);  // ignored while another view is shown

    const LumoraEocTournamentCommandServices& services_;
    LumoraEocTournamentSystem& system_;
    MainScreenNavigator navigator_;
    Fiber runner_;
};
}  // namespace tournaments
