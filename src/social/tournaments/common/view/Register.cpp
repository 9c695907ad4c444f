#include "LeaderboardList.h"
#include "TournamentStatusDisplay.h"
#include "engine/node/component_classes.h"

void RegisterTournamentWidgets() {
    RegisterComponent<tournaments::LeaderboardList>("LeaderboardList");
    RegisterComponent<tournaments::TournamentStatusDisplay>("TournamentStatusDisplay");
}
