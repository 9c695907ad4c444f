// Keeps an action for later, such as opening the list of tasks after a level. The main screen runs
// it after its scenes and pop-ups, when no other view is open. The action is dropped if a tutorial
// is running or a pop-up has led the player elsewhere.
#pragma once
#include <functional>

struct ITaskActionRunner {
    virtual ~ITaskActionRunner() = default;
    virtual void ScheduleAction(std::function<void()> action) = 0;  // replaces an earlier action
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
