// Whether the team window is open. The chat is only fetched regularly while it is.
#pragma once
#include "foundation/events/event.h"

namespace teams {
struct ITeamViewState {
    virtual ~ITeamViewState() = default;
    Event<> StateChanged;
    virtual bool IsOpen() const = 0;
};
}  // namespace teams
