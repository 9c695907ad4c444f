// Marks views that only show that something takes a while, such as the spinner. They don't count as
// pop-ups.
#pragma once

struct IWaitingView {
    virtual ~IWaitingView() = default;
};
