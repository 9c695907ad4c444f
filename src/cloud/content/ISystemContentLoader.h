// Loading that must be finished before the main screen, and background work that may take longer.
#pragma once
#include "foundation/fibers/routine.h"

#include <string>

struct ISystemContentLoader {
    virtual ~ISystemContentLoader() = default;
    // Call this in the constructor of a module. The routine runs once, behind the loading screen.
    virtual void RegisterInitializer(std::string id, Routine task) = 0;
    virtual Routine Run() = 0;
    virtual int NumTasks() const = 0;
    virtual int CompleteTasks() const = 0;
};

struct ISystemContentLoaderConfiguration {
    virtual ~ISystemContentLoaderConfiguration() = default;
    virtual bool RunTasksInParallel() const = 0;
};

// Background tasks are paused until the initializers are done.
struct IBackgroundTaskControl {
    virtual ~IBackgroundTaskControl() = default;
    virtual bool IsPaused() const = 0;
    virtual void SetPaused(bool paused) = 0;
};

struct IBackgroundTaskRunner {
    virtual ~IBackgroundTaskRunner() = default;
    virtual void AddTask(std::string id, Routine task) = 0;
};
