// Runs tasks over many frames. The first step is done when Start returns, then there is one in each
// frame. The rules rely on this order.
#pragma once
#include "foundation/fibers/fiber.h"

#include <list>
#include <memory>
#include <vector>

namespace tiles {
class Task {
public:
    Task() = default;  // counts as done
    explicit Task(std::shared_ptr<const bool> runs) : isRunning_(std::move(runs)) {}
    bool IsDone() const { return !isRunning_ || !*isRunning_; }

private:
    std::shared_ptr<const bool> isRunning_;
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
    std::list<Fiber> fibers_;  // in the order of their start, at fixed addresses
};
}  // namespace tiles
