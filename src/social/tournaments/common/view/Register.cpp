#include "LeaderboardList.h"
#include "StandingsSample.h"
#include "TournamentStatusDisplay.h"
#include "engine/node/component_classes.h"

void RegisterTournamentWidgets() {
    RegisterComponent<tournaments::LeaderboardList>("LeaderboardList");
    RegisterComponent<tournaments::StandingsSample>("StandingsSample");
    RegisterComponent<tournaments::StandingsSampleRow>("StandingsSampleRow");
    RegisterComponent<tournaments::TournamentStatusDisplay>("TournamentStatusDisplay");
}
