// Work that goes on by itself for a moment and then changes the screen: a load, a payment, flying
// cards. Commands, pictures and tests wait until none of it is running. Add such work when its
// owner is created:
//
//   const std::shared_ptr<void> runningWork_ =
//       RunningWork::Add("new tasks", [this] { return IsRunning(); });
//
// Work that waits for the player mustn't count as running, or commands would wait for ever.
#pragma once
#include "foundation/fibers/routine.h"

#include <functional>
#include <memory>
#include <string>

class RunningWork {
public:
    using IsRunning = std::function<bool()>;
    // The work is listed for as long as you keep the result.
    [[nodiscard]] static std::shared_ptr<void> Add(std::string name, IsRunning isRunning);
    static bool Any() { return !First().empty(); }
    static std::string First();  // the name of some running work; empty if there is none

    // Waits until nothing has run for some frames, as a touch may take effect a few frames later.
    static Routine WaitUntilIdle();
};
