#pragma once

namespace teams {
struct ITeamsClientStatus {
    virtual ~ITeamsClientStatus() = default;
    virtual bool IsInitialized() const = 0;  // the team has been fetched since the game was started
};
}  // namespace teams
