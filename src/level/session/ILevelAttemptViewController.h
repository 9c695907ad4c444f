// The screen around a board, as the steps of a visit see it.
#pragma once
#include "foundation/fibers/routine.h"

class Node;
struct ILevelSessionData;

// A component of that screen that follows the session: the moves, the goals, the boosters.
struct ILevelAttemptViewComponent {
    virtual ~ILevelAttemptViewComponent() = default;
    virtual void Initialize(const ILevelSessionData& data) = 0;  // once
};

// A part of that screen that may wait for the player while the board doesn't.
struct IAsksPlayer {
    virtual ~IAsksPlayer() = default;
    virtual bool AsksPlayer() const = 0;
};

struct ILevelAttemptViewController {
    virtual ~ILevelAttemptViewController() = default;
    virtual Node& ViewTransform() = 0;
    virtual Routine AnimateIn() = 0;
    virtual Routine AnimateOut() = 0;
    virtual Routine CleanUp() = 0;

    // By class or by interface, and initialized. Null when the screen has none.
    template <class T> T* FindComponent() {
        return static_cast<T*>(FindPart([](ILevelAttemptViewComponent& component) -> void* {
            return dynamic_cast<T*>(&component);
        }));
    }

protected:
    using Cast = void* (*)(ILevelAttemptViewComponent& component);
    virtual void* FindPart(Cast cast) = 0;  // the first for which it gives something
};
