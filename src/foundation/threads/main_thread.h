// The thread that runs the game. Other threads pass their results to it.
#pragma once
#include <atomic>
#include <functional>

namespace MainThread {
bool IsCurrent();

// Runs the work on the main thread, normally in the next frame. Call it from any thread.
void Post(std::function<void()> work);
// Called by the frame loop. Work that is posted meanwhile waits for the next frame.
void RunPosted();

// A signal has asked the program to quit, which the frame loop will do. Anything that blocks the
// main thread for longer than a frame must stop when this is set.
inline std::atomic<bool> shouldQuit = false;
}  // namespace MainThread
