// For views that ask something.
#pragma once
#include <any>

struct IViewWithResult {
    virtual ~IViewWithResult() = default;
    virtual void Close(std::any result) = 0;
    virtual const std::any& ClosingResult() const = 0;  // empty while it is open
};
