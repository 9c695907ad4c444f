// The view around a board, as seen by the steps of a session.
#pragma once
#include "foundation/fibers/routine.h"

class Node;
struct ILevelSessionData;

// A component of that view that shows something about the attempt: the moves, the goals,
// the boosters.
struct ILevelAttemptViewComponent {
    virtual ~ILevelAttemptViewComponent() = default;
    virtual void Initialize(const ILevelSessionData& data) = 0;  // called once
};

// A part of the view that can ask the player something while the board is blocked.
struct IPlayerPrompt {
    virtual ~IPlayerPrompt() = default;
    virtual bool IsPromptOpen() const = 0;
};

struct ILevelAttemptViewController {
    virtual ~ILevelAttemptViewController() = default;
    virtual Node& ViewTransform() = 0;
    virtual Routine AnimateIn() = 0;
    virtual Routine AnimateOut() = 0;
    virtual Routine CleanUp() = 0;

    // Finds a component by its class or an interface. It's already initialized. Null if there
    // is none.
    template <class T> T* FindComponent() {
        return static_cast<T*>(
            FindComponentByCast([](ILevelAttemptViewComponent& component) -> void* {
                return dynamic_cast<T*>(&component);
            }));
    }

protected:
    using Cast = void* (*)(ILevelAttemptViewComponent& component);
    virtual void* FindComponentByCast(Cast cast) = 0;  // returns the first result that isn't null
};
