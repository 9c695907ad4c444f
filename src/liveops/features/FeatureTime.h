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
    int ServerTimeStamp() const;  // when the last answer came
    int ServerTime() const;
    int StabilizedServerTime() const;  // takes the service's corrections only when told to

    void ServerTimeUpdated(int serverTime);
    void SynchronizeStabilizedTime();

    // What a player has left at that time.
    static int DurationLeft(const ActivatedFeatureInstanceData& instance, int now);
    // Time left until then, as far as a number can say it.
    static int Left(std::int64_t end, int now);

private:
    int TimePassed(const char* timer) const;

    ITimeTracker& timeTracker_;
    IUserSettings& userSettings_;
    mutable int serverTimeStamp_ = 0;
    int savedTimeStamp_ = 0;
    int stabilizedTimeStamp_ = 0;
};
