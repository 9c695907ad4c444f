#pragma once

namespace teams {
struct ITeamsClientStatus {
    virtual ~ITeamsClientStatus() = default;
    virtual bool IsInitialized() const = 0;  // since the game was started
};
}  // namespace teams
