#include "main_thread.h"

#include <deque>
#include <mutex>
#include <thread>

namespace {
const std::thread::id mainThread = std::this_thread::get_id();  // the one that initialises globals

struct Posted {
    std::mutex mutex;
    std::deque<std::function<void()>> work;
};

Posted& PostedWork() {
    static Posted posted;
    return posted;
}
}  // namespace

bool MainThread::IsCurrent() { return std::this_thread::get_id() == mainThread; }

void MainThread::Post(std::function<void()> work) {
    Posted& posted = PostedWork();
    const std::lock_guard lock(posted.mutex);
    posted.work.push_back(std::move(work));
}

// One by one, so that an error only loses the work that failed.
void MainThread::RunPosted() {
    Posted& posted = PostedWork();
    std::unique_lock lock(posted.mutex);
    for (auto count = posted.work.size(); count && !posted.work.empty(); --count) {
        const auto work = std::move(posted.work.front());
        posted.work.pop_front();
        lock.unlock();
        work();
        lock.lock();
    }
}
