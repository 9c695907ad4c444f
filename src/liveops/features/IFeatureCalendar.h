// Whether what comes and goes begins by itself: always for players. In runs for commands it does so
// after "Service.Calendar on", so that older scripts stay true.
#pragma once

struct IFeatureCalendar {
    virtual ~IFeatureCalendar() = default;
    virtual bool BeginsFeatures() const = 0;
};
