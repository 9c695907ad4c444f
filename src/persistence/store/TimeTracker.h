// Stores countdowns from one run to the next, and raises an event when one is over.
#pragma once
#include "ITimeTracker.h"
#include "KorvanePlayerPrefs.h"
#include "foundation/fibers/fiber.h"

#include <vector>

class MemberList;
struct IApplicationLifeCycleEvents;

// Times are in seconds. StartTimeStamp counts from the start of 1970.
struct TimerData {
    std::string Identifier;
    std::int64_t StartTimeStamp = 0, Duration = 0;
    void Members(MemberList& m);
};

class TimeTracker : public ITimeTracker {
public:
    explicit TimeTracker(IApplicationLifeCycleEvents& lifeCycle);

    bool HasTimer(std::string_view identifier) const override { return !!GetTimer(identifier); }
    std::shared_ptr<ITimer> GetTimer(std::string_view identifier) const override;
    void AddTimer(std::string_view identifier, std::int64_t durationInSeconds) override;
    void RemoveTimer(const ITimer& timer) override;
    const std::vector<std::shared_ptr<ITimer>>& GetAll() const { return timers_; }

private:
    void Load();
    void Save();

    void CalibrateTimers();
    Routine Update();
    void HandleExpiredTimers();

    PlayerPrefsSignedString slot_{"Timing", "Timers"};
    std::vector<std::shared_ptr<ITimer>> timers_;
    Connection bootCompleted_, playerReturns_;
    Fiber fiber_;
};
