// Of a scene, for those who only want to know whether it goes on by itself.
#pragma once

struct IWaitingScene {
    virtual ~IWaitingScene() = default;
    // Nothing moves by it until the player does something.
    virtual bool WaitsForPlayer() const = 0;
};
