// For views that ask the player something.
#pragma once
#include <any>

struct IViewWithResult {
    virtual ~IViewWithResult() = default;
    virtual void Close(std::any result) = 0;
    virtual const std::any& ClosingResult() const = 0;  // empty while the view is open
};
