// What levels need to know about the tournament for players at the end of the story.
#pragma once
#include "foundation/events/event.h"

#include <string>

class LevelPlayingContext;

struct ILumoraEocTournamentState {
    virtual ~ILumoraEocTournamentState() = default;
    Event<> TournamentStateChanged;
    virtual bool IsFeatureActive() const = 0;                  // true while points count
    virtual std::string TournamentFlowIdentifier() const = 0;  // see PlayFlowIdentifiers
    virtual bool IsRunningDuringContext(const LevelPlayingContext& context) const = 0;
};
