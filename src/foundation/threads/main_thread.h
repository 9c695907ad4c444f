// The thread that owns the game. Others hand their results over to it.
#pragma once
#include <atomic>
#include <functional>

namespace MainThread {
bool IsCurrent();

// From any thread: work for the next frame.
void Post(std::function<void()> work);
// The frame loop calls it. What is posted meanwhile waits for the next frame.
void RunPosted();

// A signal wants the program to end. The frame loop does it; work that keeps the thread for longer
// than a frame stops for it.
inline std::atomic<bool> shallEnd = false;
}  // namespace MainThread
