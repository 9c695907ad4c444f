#include "SystemContentLoader.h"

#include "foundation/fibers/fiber_helper.h"
#include "foundation/log/LiveProfilerHooks.h"
#include "foundation/log/log.h"
#include "foundation/log/metrics.h"
#include "foundation/time/clock.h"

#include <algorithm>

namespace {
constexpr LogCategory contentLoader{"SystemContentLoader"};

std::string Milliseconds(double seconds) {
    return Format("{0}ms", seconds < 0 ? -1 : int(seconds * 1000));
}
}  // namespace

void SystemContentLoader::RegisterInitializer(std::string id, Routine task) {
    Task& added = tasks_.emplace_back(Task{std::move(id), Fiber(FiberBucket::Manual)});
    added.fiber.Start(std::move(task));
}

int SystemContentLoader::CompleteTasks() const {
    return int(std::ranges::count_if(tasks_, [](const Task& task) { return task.seconds >= 0; }));
}

Routine SystemContentLoader::RunTask(Task& task) {
    const double start = RealTime();
    const Metrics::Scope scope([&task] { return "SystemLoad(" + task.id + ")"; });
    LiveProfilerHooks::BeginSample("SystemLoad", task.id, task.id, task.id);
    while (task.fiber.Step()) co_yield NextStep;
    task.seconds = RealTime() - start;
    LiveProfilerHooks::EndSample("SystemLoad", task.id);
}

Routine SystemContentLoader::Run() {
    const double start = RealTime();
    const Metrics::Scope scope("SystemContentLoader");
    LiveProfilerHooks::BeginSample("SystemContentLoader");
    std::vector<Routine> sideBySide;
    if (configuration_.RunTasksInParallel())
        for (Task& task : tasks_) sideBySide.push_back(RunTask(task));
    std::size_t next = sideBySide.size();
    if (next > 0) co_yield FiberHelper::RunParallel(std::move(sideBySide));
    // Includes tasks that were added while others ran: the list only grows, and its entries don't
    // move.
    for (; next < tasks_.size(); ++next) co_yield RunTask(tasks_[next]);
    totalSeconds_ = RealTime() - start;
    LiveProfilerHooks::EndSample("SystemContentLoader");
    Log::Info(contentLoader, "{0}", Report());
}

std::string SystemContentLoader::Report() const {
    std::string report =
        "-- System Content Loader Report --\nTotal duration: " + Milliseconds(totalSeconds_) + "\n";
    for (const Task& task : tasks_)
        report += task.id + " Took " + Milliseconds(task.seconds) + "\n";
    return report;
}

void BackgroundTaskRunner::AddTask(std::string, Routine task) {
    auto fiber = std::make_unique<Fiber>(FiberBucket::Manual);
    fiber->Start(std::move(task));
    tasks_.push_back(std::move(fiber));
    if (runner_.IsTerminated()) runner_.Start(Run());
}

Routine BackgroundTaskRunner::Run() {
    while (!tasks_.empty()) {
        while (control_.IsPaused()) co_yield NextStep;
        for (std::size_t i = 0, count = tasks_.size(); i < count; ++i)
            tasks_[i]->Step();  // new tasks wait a frame
        std::erase_if(tasks_, [](const auto& task) { return task->IsTerminated(); });
        co_yield NextStep;
    }
}
