// What a handler of live features may offer besides: derive it from these, too.
#pragma once
#include "IFeatureTypeHandler.h"
#include "foundation/time/date.h"

// Tells the player outside the game that a run is about to end.
struct FeatureNotificationSettings {
    bool NotificationsEnabled = false;
    std::vector<int> NotificationTimes;  // seconds before the end

    void Members(MemberList& m) {
        m("NotificationsEnabled", NotificationsEnabled);
        m("NotificationTimes", NotificationTimes);
    }
    std::vector<int> GetNotificationTimes() const {
        return NotificationsEnabled ? NotificationTimes : std::vector<int>();
    }
};

struct IFeatureNotifications {
    virtual ~IFeatureNotifications() = default;
    virtual std::optional<FeatureNotificationSettings> GetFeatureNotificationSettings() const = 0;
    virtual std::string GetNotificationText(TimeSpan beforeTheEnd,
                                            const ActivatedFeatureInstanceData& instance) const = 0;
};

// Two devices have begun different runs of a type that allows one: without this face the one with
// more time left goes on.
struct IFeatureMergerInstancePicker {
    virtual ~IFeatureMergerInstancePicker() = default;
    virtual ActivatedFeature PickInstance(const ActivatedFeature& current,
                                          const ActivatedFeature& cloud) const = 0;
};

// And this one hears of the run that was dropped, to pay for what it has brought.
struct IEndPreviousFeature {
    virtual ~IEndPreviousFeature() = default;
    virtual void EndPreviousInstanceOfFeature(ActivatedFeatureInstanceData& instance) const = 0;
};
