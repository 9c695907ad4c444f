// While a sign-in is in front of the game, the player's way back to it is no return from a pause.
#pragma once

struct ISessionHandler {
    virtual ~ISessionHandler() = default;
    virtual void PushIgnoreAppResume() = 0;
    virtual void PopIgnoreAppResume() = 0;
};
