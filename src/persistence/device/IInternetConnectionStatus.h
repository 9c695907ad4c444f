// Whether the game's service can be asked now. One on this machine needs no network, and nothing is
// sent to find out.
#pragma once

struct IInternetConnectionStatus {
    virtual ~IInternetConnectionStatus() = default;
    virtual bool IsConnected() const = 0;
};
