// Whether the game's service can be reached now. A service on this machine needs no network.
// Nothing is sent to find out.
#pragma once

struct IInternetConnectionStatus {
    virtual ~IInternetConnectionStatus() = default;
    virtual bool IsConnected() const = 0;
};
