#include "FeatureTime.h"

#include "FeatureManagerPersistableState.h"
#include "persistence/settings/IUserSettings.h"
#include "persistence/store/ITimeTracker.h"

#include <algorithm>

static constexpr const char *serverTimer = "FeatureManagerTimeStampKey",
                            *stabilizedTimer = "FeatureManagerStabilizedTimeKey";
static constexpr std::int64_t longest = std::numeric_limits<int>::max();

static int Limited(std::int64_t seconds) { return int(std::clamp(seconds, -longest, longest)); }

FeatureTime::FeatureTime(ITimeTracker& timeTracker, IUserSettings& userSettings)
    : timeTracker_(timeTracker), userSettings_(userSettings) {
    savedTimeStamp_ = ServerTimeStamp();
    SynchronizeStabilizedTime();
}

int FeatureTime::TimePassed(const char* timer) const {
    const auto found = timeTracker_.GetTimer(timer);
    return found ? Limited(found->GetTimePassedInSeconds()) : 0;
}

int FeatureTime::ServerTimeStamp() const {
    if (!serverTimeStamp_)
        serverTimeStamp_ =
            userSettings_.GetSettings<FeatureManagerPersistableState>()->ServerTimestamp;
    return serverTimeStamp_;
}

int FeatureTime::ServerTime() const {
    return Limited(std::int64_t(ServerTimeStamp()) + TimePassed(serverTimer));
}

int FeatureTime::StabilizedServerTime() const {
    return Limited(std::int64_t(stabilizedTimeStamp_) + TimePassed(stabilizedTimer));
}

// The timer is stored at once, the document only when somebody asks for it. If the game is killed
// in between, an old stamp beside a new timer turns time back: by a minute at most.
void FeatureTime::ServerTimeUpdated(int serverTime) {
    timeTracker_.AddTimer(serverTimer, longest);
    serverTimeStamp_ = serverTime;
    userSettings_.GetSettings<FeatureManagerPersistableState>()->ServerTimestamp = serverTime;
    if (std::abs(std::int64_t(serverTime) - savedTimeStamp_) > 60) {
        savedTimeStamp_ = serverTime;
        userSettings_.SaveLocalSettings();
    }
    if (!stabilizedTimeStamp_) SynchronizeStabilizedTime();
}

void FeatureTime::SynchronizeStabilizedTime() {
    stabilizedTimeStamp_ = ServerTime();
    timeTracker_.AddTimer(stabilizedTimer, longest);
}

int FeatureTime::Left(std::int64_t end, int now) { return Limited(end - now); }

int FeatureTime::DurationLeft(const ActivatedFeatureInstanceData& instance, int now) {
    const FeatureData& data = instance.GetFeatureData();
    const std::int64_t begun = instance.activation.ActivationServerTimeStamp;
    const int own = data.MaxDuration > 0 ? Left(begun + data.MaxDuration, now) : int(longest);
    return std::max(0, std::min(own, Left(data.CorrectedEndUnixTime(), now)));
}
