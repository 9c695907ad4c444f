// The thread that owns the game. Others hand their results over to it.
#pragma once
#include <functional>

namespace MainThread {
bool IsCurrent();

// From any thread: work for the next frame.
void Post(std::function<void()> work);
// The frame loop calls it. What is posted meanwhile waits for the next frame.
void RunPosted();
}  // namespace MainThread
