// An interface for code that only needs to know whether a scene is waiting for the player.
#pragma once

struct IWaitingScene {
    virtual ~IWaitingScene() = default;
    // True if nothing happens until the player does something.
    virtual bool WaitsForPlayer() const = 0;
};
