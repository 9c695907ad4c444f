// Whether the machine has any network now. Nothing is sent to find out.
#pragma once

struct IInternetConnectionStatus {
    virtual ~IInternetConnectionStatus() = default;
    virtual bool IsConnected() const = 0;
};
