// Opens the team's window, for whoever sends the player there. It asks for a name first where there
// is none, and says what is in the way.
#pragma once

namespace teams {
struct IOpenTeamViewFlow {
    virtual ~IOpenTeamViewFlow() = default;
    virtual void Run() = 0;  // nothing while it is open, or about to be
    virtual bool IsRunning() const = 0;
};
}  // namespace teams
