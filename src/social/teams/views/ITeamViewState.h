// Whether the team window is open. While it is, the chat and the inbox are updated more often.
#pragma once
#include "foundation/events/event.h"

namespace teams {
struct ITeamViewState {
    virtual ~ITeamViewState() = default;
    Event<> StateChanged;
    virtual bool IsOpen() const = 0;
};
}  // namespace teams
