#include "FeatureTime.h"

#include "FeatureManagerPersistableState.h"
#include "persistence/settings/IUserSettings.h"
#include "persistence/store/ITimeTracker.h"

#include <algorithm>

static constexpr const char *serverTimer = "FeatureManagerTimeStampKey",
                            *stabilizedTimer = "FeatureManagerStabilizedTimeKey";
static constexpr std::int64_t maxSeconds = std::numeric_limits<int>::max();

FeatureTime::FeatureTime(ITimeTracker& timeTracker, IUserSettings& userSettings)
    : timeTracker_(timeTracker), userSettings_(userSettings) {
    savedTimeStamp_ = ServerTimeStamp();
    SynchronizeStabilizedTime();
}

std::int64_t FeatureTime::TimePassed(const char* timer) const {
    const auto found = timeTracker_.GetTimer(timer);
    return found ? found->GetTimePassedInSeconds() : 0;
}

std::int64_t FeatureTime::ServerTimeStamp() const {
    if (!serverTimeStamp_)
        serverTimeStamp_ =
            userSettings_.GetSettings<FeatureManagerPersistableState>()->ServerTimestamp;
    return serverTimeStamp_;
}

std::int64_t FeatureTime::ServerTime() const { return ServerTimeStamp() + TimePassed(serverTimer); }

std::int64_t FeatureTime::StabilizedServerTime() const {
    return stabilizedTimeStamp_ + TimePassed(stabilizedTimer);
}

// The timer is saved at once, but the document only on request. If the game were killed in between,
// the new timer would be added to an old time stamp, and the time would be turned back. So the
// document is also saved if the difference is more than a minute.
void FeatureTime::ServerTimeUpdated(std::int64_t serverTime) {
    timeTracker_.AddTimer(serverTimer, maxSeconds);
    serverTimeStamp_ = serverTime;
    userSettings_.GetSettings<FeatureManagerPersistableState>()->ServerTimestamp = serverTime;
    if (std::abs(serverTime - savedTimeStamp_) > 60) {
        savedTimeStamp_ = serverTime;
        userSettings_.SaveLocalSettings();
    }
    if (!stabilizedTimeStamp_) SynchronizeStabilizedTime();
}

void FeatureTime::SynchronizeStabilizedTime() {
    stabilizedTimeStamp_ = ServerTime();
    timeTracker_.AddTimer(stabilizedTimer, maxSeconds);
}

int FeatureTime::Left(std::int64_t end, std::int64_t now) {
    return int(std::clamp(end - now, -maxSeconds, maxSeconds));
}

int FeatureTime::DurationLeft(const ActivatedFeatureInstanceData& instance, std::int64_t now) {
    const FeatureData& data = instance.GetFeatureData();
    const auto& [run, first, again] = instance.activation;
    const std::int64_t begun = first > now ? again.value_or(first) : first;
    const int own = data.MaxDuration > 0 ? Left(begun + data.MaxDuration, now) : int(maxSeconds);
    return std::max(0, std::min(own, Left(data.CorrectedEndUnixTime(), now)));
}
