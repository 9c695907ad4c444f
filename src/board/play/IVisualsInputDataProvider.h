// The view of a board on which a recording is replayed.
#pragma once

struct IVisualsInputDataProvider {
    virtual ~IVisualsInputDataProvider() = default;
    virtual bool CanAcceptInput() const = 0;
};
