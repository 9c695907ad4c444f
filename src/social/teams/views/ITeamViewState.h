// Whether the team's window is open: then the chat and the inbox ask for news more often.
#pragma once
#include "foundation/events/event.h"

namespace teams {
struct ITeamViewState {
    virtual ~ITeamViewState() = default;
    Event<> StateChanged;
    virtual bool IsOpen() const = 0;
};
}  // namespace teams
