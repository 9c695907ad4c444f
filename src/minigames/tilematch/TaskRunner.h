// Work that goes on over many frames. Its first step is done when Start returns, then it has one in
// each frame: the rules count on that order.
#pragma once
#include "foundation/fibers/fiber.h"

#include <list>
#include <memory>
#include <vector>

namespace tiles {
class Task {
public:
    Task() = default;  // none is done
    explicit Task(std::shared_ptr<const bool> runs) : runs_(std::move(runs)) {}
    bool IsDone() const { return !runs_ || !*runs_; }

private:
    std::shared_ptr<const bool> runs_;
};
using Tasks = std::vector<Task>;

Routine WaitFor(Task task);
Routine WaitFor(Tasks tasks);

class TaskRunner {
public:
    Task Start(Routine work);
    void Step();
    void Terminate();
    bool IsDone() const;

private:
    std::list<Fiber> fibers_;  // the first to come first; they stay where they are
};
}  // namespace tiles
