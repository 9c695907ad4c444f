#pragma once
#include "ISystemContentLoader.h"
#include "foundation/fibers/fiber.h"

#include <deque>
#include <memory>

// Runs the initializers one after another, or in parallel, and logs how long each took. A second
// run, after a restart within the same process, only continues with unfinished ones.
class SystemContentLoader : public ISystemContentLoader {
public:
    explicit SystemContentLoader(const ISystemContentLoaderConfiguration& configuration)
        : configuration_(configuration) {}

    void RegisterInitializer(std::string id, Routine task) override;
    Routine Run() override;
    int NumTasks() const override { return int(tasks_.size()); }
    int CompleteTasks() const override;
    std::string Report() const;

private:
    struct Task {
        std::string id;
        Fiber fiber;  // its own, so that an interrupted task can continue
        double seconds = -1;
    };
    static Routine RunTask(Task& task);

    const ISystemContentLoaderConfiguration& configuration_;
    std::deque<Task> tasks_;
    double totalSeconds_ = -1;
};

class BackgroundTaskRunner : public IBackgroundTaskRunner {
public:
    explicit BackgroundTaskRunner(const IBackgroundTaskControl& control) : control_(control) {}

    void AddTask(std::string id, Routine task) override;

private:
    Routine Run();

    const IBackgroundTaskControl& control_;
    std::deque<std::unique_ptr<Fiber>> tasks_;
    Fiber runner_;
};

struct SystemContentLoaderConfiguration : ISystemContentLoaderConfiguration {
    bool RunTasksInParallel() const override { return false; }
};

class BackgroundTaskControl : public IBackgroundTaskControl {
public:
    bool IsPaused() const override { return paused_; }
    void SetPaused(bool paused) override { paused_ = paused; }

private:
    bool paused_ = true;
};

struct SystemContentLoaderSystem {
    SystemContentLoaderSystem(ISystemContentLoaderConfiguration& configuration,
                              IBackgroundTaskControl& control)
        : systemContentLoader(configuration), backgroundTaskRunner(control) {}

    SystemContentLoader systemContentLoader;
    BackgroundTaskRunner backgroundTaskRunner;
};
