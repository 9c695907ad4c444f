// Raises the events about dreams.
#pragma once
#include "IVideoMatchLevels.h"

struct IVideoMatchLevelsEventsInvoker {
    virtual ~IVideoMatchLevelsEventsInvoker() = default;
    virtual void InvokeVideoMatchLevelWithIdCompleted(const std::string& id) = 0;
    virtual void InvokeVideoMatchLevelWithIdStarted(const std::string& id) = 0;
    virtual void InvokeVideoMatchLevelWithIdSkipped(const std::string& id) = 0;
    virtual void InvokeVideoMatchLevelWasExcluded() = 0;
};

class VideoMatchLevelsEvents final : public IVideoMatchLevelsEvents,
                                     public IVideoMatchLevelsEventsInvoker {
public:
    void InvokeVideoMatchLevelWithIdCompleted(const std::string& id) override {
        VideoMatchLevelWithIdCompleted.Raise(id);
        VideoMatchLevelWasFinished.Raise();
    }
    void InvokeVideoMatchLevelWithIdStarted(const std::string& id) override {
        VideoMatchLevelithIdStarted.Raise(id);
    }
    void InvokeVideoMatchLevelWithIdSkipped(const std::string& id) override {
        VideoMatchLevelWithIdSkipped.Raise(id);
        VideoMatchLevelWasFinished.Raise();
    }
    void InvokeVideoMatchLevelWasExcluded() override { VideoMatchLevelWasFinished.Raise(); }
};
