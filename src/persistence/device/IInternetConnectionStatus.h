// Whether the game's service could be reached when this was last checked. A service on this machine
// needs no network.
#pragma once

struct IInternetConnectionStatus {
    virtual ~IInternetConnectionStatus() = default;
    virtual bool IsConnected() const = 0;
};
