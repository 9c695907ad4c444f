// Whether the player's level is high enough for seeing teams, and for being in one.
#pragma once

namespace teams {
struct ITeamsAccessState {
    virtual ~ITeamsAccessState() = default;
    virtual bool IsAvailable() const = 0;
    virtual bool IsUnlocked() const = 0;
};
}  // namespace teams
