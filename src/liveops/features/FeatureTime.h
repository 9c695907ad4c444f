// The clock of the service, which goes on without a connection and while the game is closed.
#pragma once
#include <cstdint>

struct ActivatedFeatureInstanceData;
struct FeatureData;
struct ITimeTracker;
struct IUserSettings;

class FeatureTime {
public:
    FeatureTime(ITimeTracker& timeTracker, IUserSettings& userSettings);

    // Seconds since 1970. The first one is 0 until an answer has ever come.
    std::int64_t ServerTimeStamp() const;  // when the last answer came
    std::int64_t ServerTime() const;
    std::int64_t StabilizedServerTime() const;  // takes the service's corrections only when told to

    void ServerTimeUpdated(std::int64_t serverTime);
    void SynchronizeStabilizedTime();

    // What a player has left at that time.
    static int DurationLeft(const ActivatedFeatureInstanceData& instance, std::int64_t now);
    // Time left until then, as far as a number can say it.
    static int Left(std::int64_t end, std::int64_t now);

private:
    std::int64_t TimePassed(const char* timer) const;

    ITimeTracker& timeTracker_;
    IUserSettings& userSettings_;
    mutable std::int64_t serverTimeStamp_ = 0;
    std::int64_t savedTimeStamp_ = 0;
    std::int64_t stabilizedTimeStamp_ = 0;
};
