#include "workers.h"

#include "main_thread.h"

#include <algorithm>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace {
// Starts its threads with the first job.
class WorkerPool {
public:
    ~WorkerPool() { Finish(); }

    void Add(std::function<void()> job) {
        const std::lock_guard lock(mutex_);
        if (threads_.empty()) Start();
        jobs_.push_back(std::move(job));
        wake_.notify_one();
    }

    void Finish() {
        std::vector<std::thread> threads;
        {
            const std::lock_guard lock(mutex_);
            finishing_ = true;
            threads.swap(threads_);
        }
        wake_.notify_all();
        for (std::thread& thread : threads) thread.join();
    }

private:
    void Start() {
        finishing_ = false;
        const unsigned cores = std::thread::hardware_concurrency();
        for (unsigned i = 0; i < std::clamp(cores, 2u, 5u) - 1; ++i)
            threads_.emplace_back([this] { RunJobs(); });
    }

    // Takes the job by value, so that what it owns is destroyed on this thread.
    static void RunJob(std::function<void()> job) {
        try {
            job();
        } catch (...) {
            MainThread::Post([error = std::current_exception()] { std::rethrow_exception(error); });
        }
    }

    void RunJobs() {
        std::unique_lock lock(mutex_);
        for (;;) {
            wake_.wait(lock, [this] { return finishing_ || !jobs_.empty(); });
            if (jobs_.empty()) return;
            auto job = std::move(jobs_.front());
            jobs_.pop_front();
            lock.unlock();
            RunJob(std::move(job));
            lock.lock();
        }
    }

    std::mutex mutex_;
    std::condition_variable wake_;
    std::deque<std::function<void()>> jobs_;
    std::vector<std::thread> threads_;
    bool finishing_ = false;
};

WorkerPool& Pool() {
    static WorkerPool pool;
    return pool;
}
}  // namespace

void Workers::Run(std::function<void()> job) { Pool().Add(std::move(job)); }
void Workers::Finish() { Pool().Finish(); }
