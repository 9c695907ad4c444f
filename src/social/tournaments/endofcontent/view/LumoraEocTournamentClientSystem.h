// The Golden Thimble as the player meets it, and as commands do.
#pragma once
#include "LumoraEocFeatureButton.h"
#include "LumoraEocInLevels.h"
#include "LumoraEocTournamentFlows.h"
#include "social/tournaments/common/view/PlayersWay.h"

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

    Routine StartFlow();  // never two at once

private:
    const LumoraEocTournamentClientServices& s_;
    const LumoraEocTournamentEndFlow endFlow_;
    LumoraEocTournamentTimer timer_;
    LumoraEocTournamentPlacement placement_;
    LumoraEocTournamentFeatureButtonFactory button_;
    const LumoraEocTournamentFeatureButtonLifecycleHandler buttons_;
};

// ---------------------------------------------------------------- by hand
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
    void AddViews();
    bool Check(std::string_view problem) const;  // false, and the command fails, if there is one
    bool IsPlaying() const;                      // in a run that goes on
    std::string WhyNotJoin() const;
    std::string State() const;
    void Print() const;
    Routine Join();
    Routine Open();
    Routine Settle();
    Routine ShowEnd() const;
    void SetScore(int score);
    void Show(const std::function<Routine()>& view);  // dropped while something else is shown

    const LumoraEocTournamentCommandServices& s_;
    LumoraEocTournamentSystem& system_;
    PlayersWay way_;
    Fiber runner_;
};
}  // namespace tournaments
