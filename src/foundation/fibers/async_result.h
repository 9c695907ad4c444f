// Work that has already begun: look at its result, or wait for it with co_yield Run(result).
#pragma once
#include "fiber_ctrl.h"
#include "fiber_runnable.h"

template <class T> struct IAsyncResult : IFiberRunnable {
    virtual const T& Result() const = 0;  // the latest value that the work has set
    virtual float Progress() const = 0;   // 0 to 1
    virtual bool IsDone() const = 0;
};

template <class T> struct IAsyncResultSetter {
    virtual ~IAsyncResultSetter() = default;
    virtual void SetResult(T result) = 0;
    virtual void SetProgress(float progress) = 0;
};

// The setter lives as long as the routine.
template <class T> using AsyncResultTask = std::function<Routine(IAsyncResultSetter<T>&)>;

template <class T> class AsyncResult final : public IAsyncResult<T>, private IAsyncResultSetter<T> {
public:
    // The work runs to its end, even if nobody keeps the result or waits for it.
    static std::shared_ptr<AsyncResult> Begin(AsyncResultTask<T> task) {
        auto result = std::make_shared<AsyncResult>();
        FiberCtrl::Pool().Run(RunTask(result, std::move(task)), StepOnce::Yes);
        return result;
    }

    const T& Result() const override { return result_; }
    float Progress() const override { return progress_; }
    bool IsDone() const override { return isDone_; }
    Routine Run() override {
        while (!isDone_) co_yield NextStep;
    }

private:
    static Routine RunTask(std::shared_ptr<AsyncResult> result, AsyncResultTask<T> task) {
        co_yield ::OnExit([result] { result->isDone_ = true; });
        co_yield task(*result);
    }
    void SetResult(T result) override { result_ = std::move(result); }
    void SetProgress(float progress) override { progress_ = progress; }

    T result_{};
    float progress_ = 0;
    bool isDone_ = false;
};

// For a result that is available at once.
template <class T> class InstantResult final : public IAsyncResult<T> {
public:
    explicit InstantResult(T result) : result_(std::move(result)) {}
    const T& Result() const override { return result_; }
    float Progress() const override { return 1; }
    bool IsDone() const override { return true; }
    Routine Run() override { co_return; }

private:
    const T result_;
};
