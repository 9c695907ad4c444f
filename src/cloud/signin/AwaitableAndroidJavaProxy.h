// Lets routines wait until a plug-in of the platform has called back:
//
//   const auto answer = proxy.GetAwaiter();
//   while (answer->IsPending()) co_yield NextStep;
#pragma once
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <variant>
#include <vector>

template <class T> class AwaitableAndroidJavaProxy {
public:
    // Only the first outcome is kept.
    struct Outcome {
        std::optional<T> value;
        std::optional<std::string> error;
        bool isCancelled = false;

        bool IsPending() const { return !value && !error && !isCancelled; }
    };

    std::shared_ptr<const Outcome> GetAwaiter() const { return outcome_; }

    void Complete(T result) {
        if (std::exchange(isComplete_, true)) return;
        if (outcome_->IsPending()) outcome_->value = result;
        for (const auto& handler : std::exchange(onComplete_, {})) handler(result);
    }
    // May be called before anybody waits. If a value arrives later, the handlers still get it.
    void Fail(std::string error, bool except) {
        if (!outcome_->IsPending()) return;
        if (except)
            outcome_->error = std::move(error);
        else
            outcome_->isCancelled = true;
    }
    void OnComplete(std::function<void(const T&)> handler) {
        onComplete_.push_back(std::move(handler));
    }

protected:
    bool IsComplete() const { return isComplete_; }

private:
    const std::shared_ptr<Outcome> outcome_ = std::make_shared<Outcome>();
    std::vector<std::function<void(const T&)>> onComplete_;
    bool isComplete_ = false;
};

// For callbacks without a value. The first one that is invoked ends the wait, after its method has
// run.
class AwaitableVoidAndroidJavaProxy : public AwaitableAndroidJavaProxy<std::monostate> {
public:
    using Method = std::function<void(const std::vector<std::string>& arguments)>;
    explicit AwaitableVoidAndroidJavaProxy(std::map<std::string, Method, std::less<>> methods = {})
        : methods_(std::move(methods)) {}

    void Invoke(std::string_view methodName, const std::vector<std::string>& arguments) {
        if (const auto method = methods_.find(methodName); method != methods_.end())
            method->second(arguments);
        if (!IsComplete()) Complete({});
    }

private:
    const std::map<std::string, Method, std::less<>> methods_;
};
