// The tournament for players who have reached the end of the story.
#pragma once
#include "foundation/events/event.h"

#include <string>

struct ILumoraEocTournamentState {
    virtual ~ILumoraEocTournamentState() = default;
    Event<> TournamentStateChanged;
    virtual bool IsFeatureActive() const = 0;
    virtual std::string TournamentFlowIdentifier() const = 0;  // see PlayFlowIdentifiers
};
