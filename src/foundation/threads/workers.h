// Runs work on other threads.
#pragma once
#include <functional>

// A job must own everything it reads and writes, because it may outlive the caller. It must never
// hold anything that belongs to the main thread: routines, fibers, connections. An error in it is
// thrown on the main thread, in the next frame.
namespace Workers {
void Run(std::function<void()> job);
// For when the program quits: waits until all jobs are done.
void Finish();
}  // namespace Workers
