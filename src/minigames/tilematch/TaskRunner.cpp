/*
 * Keeps a list of fibers and steps them in order. A shared flag lets a Task tell that its work has
 * ended, even after its fiber is gone.
 */
#include "TaskRunner.h"

#include <algorithm>

namespace tiles {
static Routine RunAndMarkEnded(Routine work, std::shared_ptr<bool> runs) {
    co_yield OnExit([runs] { *runs = false; });
    co_yield std::move(work);
}

Routine WaitFor(Task task) {
    while (!task.IsDone()) co_yield NextStep;
}

Routine WaitFor(Tasks tasks) {
    for (const Task& task : tasks)
        while (!task.IsDone()) co_yield NextStep;
}

Task TaskRunner::Start(Routine work) {
    const auto runs = std::make_shared<bool>(true);
    Fiber& fiber = fibers_.emplace_back(FiberBucket::Manual);
    fiber.Start(RunAndMarkEnded(std::move(work), runs));
    fiber.Step();
    return Task(runs);
}

// Tasks that start during a step aren't stepped a second time.
void TaskRunner::Step() {
    auto fiber = fibers_.begin();
    // The count is taken first because running tasks may add others to the end of the list.
    for (std::size_t count = fibers_.size(); count > 0; --count) (fiber++)->Step();
    std::erase_if(fibers_, [](const Fiber& ended) { return ended.IsTerminated(); });
}

// Empties the member before the old fibers are destroyed, so nothing that runs on their exit finds
// them here.
void TaskRunner::Terminate() { const std::list<Fiber> ending = std::exchange(fibers_, {}); }

bool TaskRunner::IsDone() const { return std::ranges::all_of(fibers_, &Fiber::IsTerminated); }
}  // namespace tiles
