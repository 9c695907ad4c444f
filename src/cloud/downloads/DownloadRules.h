// Large downloads wait until the game has started.
#pragma once
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"

struct IDownloadRules {
    virtual ~IDownloadRules() = default;
    Event<> InitializedAndReadyToAllowDownloads;  // raised once, so check AllowsDownloading first
    virtual bool AllowsDownloading() const = 0;
};

class DownloadRules : public IDownloadRules {
public:
    explicit DownloadRules(IApplicationLifeCycleEvents& lifeCycle)
        : booted_(lifeCycle.BootCompleted.Connect([this] {
              allowsDownloading_ = true;
              InitializedAndReadyToAllowDownloads.Raise();
          })) {}
    bool AllowsDownloading() const override { return allowsDownloading_; }

private:
    bool allowsDownloading_ = false;
    const Connection booted_;
};
