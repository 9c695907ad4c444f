// Runs what follows a task or a level, such as the list of tasks, once the main screen is idle.
#pragma once
#include <functional>

struct ITaskActionRunner {
    virtual ~ITaskActionRunner() = default;
    virtual void ScheduleAction(std::function<void()> action) = 0;  // replaces an earlier one
    virtual void Cancel() = 0;
    virtual void RunNextActionIfAvailable() = 0;
    virtual bool HasNextAction() const = 0;
};

class TaskActionRunner : public ITaskActionRunner {
public:
    void ScheduleAction(std::function<void()> action) override {
        nextActionToRun_ = std::move(action);
    }
    void Cancel() override { nextActionToRun_ = nullptr; }

    // Drops whatever the action itself schedules.
    void RunNextActionIfAvailable() override {
        if (const auto action = nextActionToRun_) action();
        Cancel();
    }

    bool HasNextAction() const override { return bool(nextActionToRun_); }

private:
    std::function<void()> nextActionToRun_;
};
