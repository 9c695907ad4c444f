// What goes on by itself for a moment and then leaves another screen: a load, a payment, cards that
// fly. Commands, pictures and tests wait until nothing of it runs. Whoever has such work adds it
// when he is built:
//
//   const std::shared_ptr<void> work_ =
//       RunningWork::Add("new tasks", [this] { return IsRunning(); });
//
// What waits for the player doesn't count, or nobody could answer.
#pragma once
#include "foundation/fibers/routine.h"

#include <functional>
#include <memory>
#include <string>

class RunningWork {
public:
    using IsRunning = std::function<bool()>;
    // For as long as the result is kept.
    [[nodiscard]] static std::shared_ptr<void> Add(std::string name, IsRunning isRunning);
    static bool Any() { return !First().empty(); }
    static std::string First();  // its name; empty when all rests

    // Until all has rested for some frames: what a touch sets off moves only a few frames later.
    static Routine WaitForRest();
};
