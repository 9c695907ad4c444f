// Runs changes of the story that take more than a frame, one after another in their order.
#pragma once
#include "foundation/fibers/fiber.h"

#include <deque>

class StoryWork {
public:
    void Add(Routine work) {
        waiting_.push_back(std::move(work));
        if (fiber_.IsTerminated()) fiber_.Start(Run());
    }
    bool IsBusy() const { return !fiber_.IsTerminated(); }
    bool HasWaitingWork() const { return !waiting_.empty(); }  // not counting the running change

private:
    Routine Run() {
        while (!waiting_.empty()) {
            const Routine next = std::move(waiting_.front());
            waiting_.pop_front();
            co_yield next;
        }
    }

    std::deque<Routine> waiting_;
    Fiber fiber_;
};
