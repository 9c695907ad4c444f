// The part of a scene for code that only needs to know whether the scene goes on by itself.
#pragma once

struct IWaitingScene {
    virtual ~IWaitingScene() = default;
    // True if nothing happens until the player does something.
    virtual bool WaitsForPlayer() const = 0;
};
