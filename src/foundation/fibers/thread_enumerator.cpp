#include "thread_enumerator.h"

#include "foundation/threads/awaited_work.h"
#include "foundation/threads/workers.h"

#include <atomic>
#include <memory>

namespace {
// Shared by the worker and the routine, which may be gone before the work is done.
struct ThreadData {
    std::exception_ptr exception;
    std::atomic<bool> completed = false;  // written last, read first
};
}  // namespace

Routine ThreadEnumerator::Run(std::function<void()> work) {
    const auto data = std::make_shared<ThreadData>();
    Workers::Run([data, work = std::move(work), awaited = std::make_shared<AwaitedWork>()] {
        try {
            work();
        } catch (...) {
            data->exception = std::current_exception();
        }
        data->completed.store(true, std::memory_order_release);
    });
    while (!data->completed.load(std::memory_order_acquire)) co_yield NextStep;
    if (data->exception) std::rethrow_exception(data->exception);
}

Routine ThreadEnumeratorMainThread::Run(std::function<void()> work) {
    work();
    co_return;
}
