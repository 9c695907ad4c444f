// From which level on there are teams, and from which the player can be in one.
#pragma once

namespace teams {
struct ITeamsAccessState {
    virtual ~ITeamsAccessState() = default;
    virtual bool IsAvailable() const = 0;
    virtual bool IsUnlocked() const = 0;
};
}  // namespace teams
