// Keeps an action for later, such as opening the list of tasks after a level. The main screen runs
// it after its scenes, when no other view is open. Most actions also wait for the pop-ups. The
// action is dropped if a tutorial is running or a pop-up has led the player elsewhere.
#pragma once
#include <functional>

enum class PopUps { ComeFirst, Wait };

struct ITaskActionRunner {
    virtual ~ITaskActionRunner() = default;
    // Replaces an earlier action.
    virtual void ScheduleAction(std::function<void()> action,
                                PopUps popUps = PopUps::ComeFirst) = 0;
    virtual void Cancel() = 0;
    virtual void RunNextActionIfAvailable() = 0;
    virtual bool HasNextAction() const = 0;
    virtual bool ComesBeforePopUps() const = 0;
};

class TaskActionRunner : public ITaskActionRunner {
public:
    void ScheduleAction(std::function<void()> action,
                        PopUps popUps = PopUps::ComeFirst) override {
        nextActionToRun_ = std::move(action);
        popUps_ = popUps;
    }
    void Cancel() override { nextActionToRun_ = nullptr; }

    // Drops whatever the action itself schedules.
    void RunNextActionIfAvailable() override {
        if (const auto action = nextActionToRun_) action();
        Cancel();
    }

    bool HasNextAction() const override { return bool(nextActionToRun_); }
    bool ComesBeforePopUps() const override { return HasNextAction() && popUps_ == PopUps::Wait; }

private:
    std::function<void()> nextActionToRun_;
    PopUps popUps_ = PopUps::ComeFirst;
};
