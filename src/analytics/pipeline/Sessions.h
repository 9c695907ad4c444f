// The ids of this session and the last one, and the time when the player was last active.
#pragma once
#include "foundation/time/date.h"

#include <string>

struct ISessionIdRepository {
    virtual ~ISessionIdRepository() = default;
    virtual std::string GetPreviousSessionId() const = 0;  // empty before the second session
    virtual std::string GetCurrentSessionId() const = 0;
    virtual void NewSession() = 0;
};

class SessionIdRepository : public ISessionIdRepository {
public:
    std::string GetPreviousSessionId() const override;
    std::string GetCurrentSessionId() const override;
    void NewSession() override;
};

// Seconds since the start of 1970 by UTC, with their fraction.
double ToTimestamp(DateTime utc);

struct ITimestampRepository {
    virtual ~ITimestampRepository() = default;
    virtual void UpdateLastActiveTimestamp() = 0;
    virtual double GetCurrentTimestamp() const = 0;
    virtual DateTime GetCurrentDateTime() const = 0;
    virtual double GetPersistedLastActiveTimestamp() const = 0;  // 0 if there is none
};

class TimestampRepository : public ITimestampRepository {
public:
    void UpdateLastActiveTimestamp() override;
    double GetCurrentTimestamp() const override { return ToTimestamp(GetCurrentDateTime()); }
    DateTime GetCurrentDateTime() const override { return DateTime::UtcNow(); }
    double GetPersistedLastActiveTimestamp() const override;
};
