// Stands in until there is a tournament: none is ever on.
#pragma once
#include "ILumoraEocTournamentState.h"

struct NoEocTournament : ILumoraEocTournamentState {
    bool IsFeatureActive() const override { return false; }
    std::string TournamentFlowIdentifier() const override { return ""; }
};
