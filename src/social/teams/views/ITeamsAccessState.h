// Whether the player can see teams, and whether they can be in one. This depends on their level and
// on the configuration.
#pragma once

namespace teams {
struct ITeamsAccessState {
    virtual ~ITeamsAccessState() = default;
    virtual bool IsAvailable() const = 0;
    virtual bool IsUnlocked() const = 0;
};
}  // namespace teams
