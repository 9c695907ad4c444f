#pragma once

namespace teams {
struct ITeamsClientStatus {
    virtual ~ITeamsClientStatus() = default;
    virtual bool IsInitialized() const = 0;  // in this run
};
}  // namespace teams
