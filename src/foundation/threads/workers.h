// Work beside the frame.
#pragma once
#include <functional>

// A job owns all that it reads and writes, since whoever gave it may go before it ends. It never
// holds what belongs to the main thread: routines, fibers, connections.
namespace Workers {
void Run(std::function<void()> job);
// The program ends: waits until all jobs are done.
void Finish();
}  // namespace Workers
