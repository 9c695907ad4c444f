#include "TimeTracker.h"

#include "LegacyTimers.h"
#include "LocalStorageJSONObject.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "foundation/time/date_helper.h"

#include <algorithm>

namespace {
struct PersistedTimersData {
    std::vector<TimerData> timers;
    void Members(MemberList& m) { m("timers", timers); }
};

class Timer : public ITimer {
public:
    explicit Timer(TimerData data) : data_(std::move(data)) {}

    const std::string& GetIdentifier() const override { return data_.Identifier; }
    const TimerData& GetData() const override { return data_; }
    void Start(std::int64_t timerDurationInSeconds) override {
        data_.StartTimeStamp = DateHelper::UnixNow();
        data_.Duration = timerDurationInSeconds;
    }
    std::int64_t GetTimeStarted() const override { return data_.StartTimeStamp; }
    std::int64_t GetTimePassedInSeconds() const override {
        return std::max<std::int64_t>(DateHelper::UnixNow() - data_.StartTimeStamp, 0);
    }
    std::int64_t GetTimeLeftInSeconds() const override {
        return std::max<std::int64_t>(data_.Duration - GetTimePassedInSeconds(), 0);
    }
    std::int64_t GetDuration() const override { return data_.Duration; }
    bool HasExpired() const override { return GetTimeLeftInSeconds() < 1; }

private:
    TimerData data_;
};
}  // namespace

void TimerData::Members(MemberList& m) {
    m("id", Identifier);
    m("ts", StartTimeStamp);
    m("du", Duration);
}

TimeTracker::TimeTracker(IApplicationLifeCycleEvents& lifeCycle)
    : bootCompleted_(lifeCycle.BootCompleted.Connect([this] {
          CalibrateTimers();
          fiber_.Start(Update());
      })),
      playerReturns_(
          lifeCycle.ApplicationWillEnterForeground.Connect([this] { CalibrateTimers(); })) {
    Load();
    CalibrateTimers();
}

// ---------------------------------------------------------------- the list
void TimeTracker::Load() {
    for (TimerData& data : LocalStorageJSONObject<PersistedTimersData>(slot_).Load().timers)
        timers_.push_back(std::make_shared<Timer>(std::move(data)));
    const auto legacyTimers = TakeLegacyTimers();
    for (const TimerData& data : legacyTimers)
        if (!HasTimer(data.Identifier)) timers_.push_back(std::make_shared<Timer>(data));
    if (!legacyTimers.empty()) Save();
}

void TimeTracker::Save() {
    PersistedTimersData data;
    for (const auto& timer : timers_) data.timers.push_back(timer->GetData());
    LocalStorageJSONObject<PersistedTimersData>(slot_).Save(data);
}

std::shared_ptr<ITimer> TimeTracker::GetTimer(std::string_view identifier) const {
    const auto found = std::ranges::find(timers_, identifier, &ITimer::GetIdentifier);
    return found == timers_.end() ? nullptr : *found;
}

void TimeTracker::AddTimer(std::string_view identifier, std::int64_t durationInSeconds) {
    if (const auto old = GetTimer(identifier)) std::erase(timers_, old);
    timers_.push_back(std::make_shared<Timer>(TimerData{std::string(identifier)}));
    timers_.back()->Start(durationInSeconds);
    Save();
}

void TimeTracker::RemoveTimer(const ITimer& timer) {
    std::erase_if(timers_, [&](const auto& one) { return one.get() == &timer; });
    Save();
}

// ---------------------------------------------------------------- the clock
// If the clock was set back, timers that would start in the future start now.
void TimeTracker::CalibrateTimers() {
    bool changed = false;
    for (const auto& timer : timers_)
        if (timer->GetTimeStarted() > DateHelper::UnixNow()) {
            timer->Start(timer->GetDuration());
            changed = true;
        }
    if (changed) Save();
}

// Checks the timers in the first frame of each second, and corrects them if the clock was set back.
Routine TimeTracker::Update() {
    for (std::int64_t last = DateHelper::UnixNow();;) {
        co_yield NextStep;
        if (DateHelper::UnixNow() == last) continue;
        if (DateHelper::UnixNow() < last) CalibrateTimers();
        HandleExpiredTimers();
        last = DateHelper::UnixNow();
    }
}

// A listener may remove or replace a later timer, which then mustn't be reported as expired.
void TimeTracker::HandleExpiredTimers() {
    std::vector<std::shared_ptr<ITimer>> expired;
    for (const auto& timer : std::vector(timers_))
        if (timer->HasExpired() && std::ranges::count(timers_, timer)) {
            TimerExpired.Raise(*timer);
            expired.push_back(timer);
        }
    if (expired.empty()) return;
    for (const auto& timer : expired) std::erase(timers_, timer);
    Save();
}
