// The tournament for players who have reached the end of the story, as levels ask for it.
#pragma once
#include "foundation/events/event.h"

#include <string>

class LevelPlayingContext;

struct ILumoraEocTournamentState {
    virtual ~ILumoraEocTournamentState() = default;
    Event<> TournamentStateChanged;
    virtual bool IsFeatureActive() const = 0;                  // points count right now
    virtual std::string TournamentFlowIdentifier() const = 0;  // see PlayFlowIdentifiers
    virtual bool IsRunningDuringContext(const LevelPlayingContext& context) const = 0;
};
