// One bar and one line of text for everything that is loaded at the same time.
#pragma once
#include <memory>
#include <string>
#include <vector>

struct ISystemContentLoader;

struct ILoadingProgressTracker {
    virtual ~ILoadingProgressTracker() = default;
    virtual bool IsComplete() const = 0;
    virtual float Progress() const = 0;   // from 0 to 1
    virtual float Weighting() const = 0;  // its weight relative to the other trackers
    virtual std::string ProgressText() const { return {}; }
};

struct ILoadingProgressTrackerRegistry {
    virtual ~ILoadingProgressTrackerRegistry() = default;
    virtual void AddTracker(std::shared_ptr<ILoadingProgressTracker> tracker) = 0;
    virtual void Reset() = 0;
    // The text of the first unfinished tracker that has one, or "Loading..." if none has.
    virtual std::string GetProgressText() const = 0;
    virtual float CalculateProgress() const = 0;
    virtual bool IsComplete() const = 0;  // false without trackers
};

class LoadingProgressTrackerRegistry : public ILoadingProgressTrackerRegistry {
public:
    void AddTracker(std::shared_ptr<ILoadingProgressTracker> tracker) override;
    void Reset() override { trackers_.clear(); }
    std::string GetProgressText() const override;
    float CalculateProgress() const override;
    bool IsComplete() const override;

private:
    std::vector<std::shared_ptr<ILoadingProgressTracker>> trackers_;
};

class SystemContentLoaderProgressTracker : public ILoadingProgressTracker {
public:
    SystemContentLoaderProgressTracker(const ISystemContentLoader& loader, int weight)
        : loader_(loader), weight_(weight) {}

    bool IsComplete() const override;
    float Progress() const override;
    float Weighting() const override { return float(weight_); }

private:
    const ISystemContentLoader& loader_;
    int weight_;
};
