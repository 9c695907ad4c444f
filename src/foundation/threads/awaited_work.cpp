#include "awaited_work.h"

#include "main_thread.h"

#include <chrono>
#include <condition_variable>
#include <mutex>

namespace {
struct Awaited {
    std::mutex mutex;
    std::condition_variable done;
    int count = 0;
};

Awaited& AllAwaited() {
    static Awaited all;
    return all;
}
}  // namespace

AwaitedWork::AwaitedWork() {
    const std::lock_guard lock(AllAwaited().mutex);
    ++AllAwaited().count;
}

AwaitedWork::~AwaitedWork() {
    const std::lock_guard lock(AllAwaited().mutex);
    if (--AllAwaited().count == 0) AllAwaited().done.notify_all();
}

void AwaitedWork::WaitForAll() {
    Awaited& all = AllAwaited();
    std::unique_lock lock(all.mutex);
    while (all.count && !MainThread::shouldQuit)
        all.done.wait_for(lock, std::chrono::milliseconds(50));
}
