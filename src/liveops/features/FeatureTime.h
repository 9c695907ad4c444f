// The service's clock, which also runs without a connection and while the game is closed.
#pragma once
#include <cstdint>

struct ActivatedFeatureInstanceData;
struct FeatureData;
struct ITimeTracker;
struct IUserSettings;

class FeatureTime {
public:
    FeatureTime(ITimeTracker& timeTracker, IUserSettings& userSettings);

    // Seconds since 1970. ServerTimeStamp is 0 until the service has answered for the first time.
    std::int64_t ServerTimeStamp() const;  // the time of the last answer
    std::int64_t ServerTime() const;
    std::int64_t StabilizedServerTime() const;  // only corrected by SynchronizeStabilizedTime

    void ServerTimeUpdated(std::int64_t serverTime);
    void SynchronizeStabilizedTime();

    // The seconds that a player has left at that time.
    static int DurationLeft(const ActivatedFeatureInstanceData& instance, std::int64_t now);
    // The seconds until the end, limited to the range of an int.
    static int Left(std::int64_t end, std::int64_t now);

private:
    std::int64_t TimePassed(const char* timer) const;

    ITimeTracker& timeTracker_;
    IUserSettings& userSettings_;
    mutable std::int64_t serverTimeStamp_ = 0;
    std::int64_t savedTimeStamp_ = 0;
    std::int64_t stabilizedTimeStamp_ = 0;
};
