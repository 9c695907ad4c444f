// On a view that only says that something takes a while. It is no pop-up.
#pragma once

struct IWaitingView {
    virtual ~IWaitingView() = default;
};
