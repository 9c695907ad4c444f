// Loading that has to be done before the main screen, and work that goes on beside it.
#pragma once
#include "foundation/fibers/routine.h"

#include <string>

struct ISystemContentLoader {
    virtual ~ISystemContentLoader() = default;
    // For constructors of modules: the routine runs once, behind the loading screen.
    virtual void RegisterInitializer(std::string id, Routine task) = 0;
    virtual Routine Run() = 0;
    virtual int NumTasks() const = 0;
    virtual int CompleteTasks() const = 0;
};

struct ISystemContentLoaderConfiguration {
    virtual ~ISystemContentLoaderConfiguration() = default;
    virtual bool RunTasksInParallel() const = 0;
};

// Paused until the initializers are through.
struct IBackgroundTaskControl {
    virtual ~IBackgroundTaskControl() = default;
    virtual bool IsPaused() const = 0;
    virtual void SetPaused(bool paused) = 0;
};

struct IBackgroundTaskRunner {
    virtual ~IBackgroundTaskRunner() = default;
    virtual void AddTask(std::string id, Routine task) = 0;
};
