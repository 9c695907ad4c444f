// Lets a routine wait for work on another thread.
#pragma once
#include "routine.h"

struct IThreadEnumerator {
    virtual ~IThreadEnumerator() = default;
    // Ends when the work is done, and rethrows an error from it. The work may outlive the routine,
    // see Workers. Frames of a fixed length wait for the work.
    virtual Routine Run(std::function<void()> work) = 0;
};

struct ThreadEnumerator : IThreadEnumerator {
    Routine Run(std::function<void()> work) override;
};

// Does the work at once, on the main thread.
struct ThreadEnumeratorMainThread : IThreadEnumerator {
    Routine Run(std::function<void()> work) override;
};
