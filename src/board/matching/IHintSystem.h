// What others ask of the search for moves.
#pragma once

struct IHintSystem {
    virtual ~IHintSystem() = default;
    virtual bool IsSearching() const = 0;
    virtual void SetEnabledStatus(bool enabled) = 0;  // tutorials switch hints off
};
