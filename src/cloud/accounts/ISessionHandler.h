// Makes sure that the player's return from signing in doesn't count as the return from a pause.
#pragma once

struct ISessionHandler {
    virtual ~ISessionHandler() = default;
    virtual void PushIgnoreAppResume() = 0;
    virtual void PopIgnoreAppResume() = 0;
};
