// Schedules notifications that a run is about to end, for types whose handlers implement
// IFeatureNotifications.
#pragma once

class FeatureTime;
struct ActivatedFeatureInstanceData;
struct FeatureData;
struct IFeatureTypeHandler;
struct IScheduler;

class FeatureNotifications {
public:
    FeatureNotifications(IScheduler& scheduler, const FeatureTime& time)
        : scheduler_(scheduler), time_(time) {}

    void Schedule(const IFeatureTypeHandler& handler, const ActivatedFeatureInstanceData& instance);
    void Cancel(const IFeatureTypeHandler& handler, const FeatureData& featureData);

private:
    IScheduler& scheduler_;
    const FeatureTime& time_;
};
