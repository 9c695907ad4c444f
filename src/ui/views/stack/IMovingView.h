// On a view whose content moves by itself for a moment, beside its arrival and its leaving.
// Commands and pictures wait until it rests.
#pragma once

struct IMovingView {
    virtual ~IMovingView() = default;
    virtual bool IsMoving() const = 0;
};
