// Optional interfaces for the handlers of live features. Derive a handler from those that it needs.
#pragma once
#include "IFeatureTypeHandler.h"
#include "foundation/time/date.h"

// Notifications, outside the game, that a run is about to end.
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

// Chooses a run if two devices have begun different ones, and the type only allows one. Without
// this interface, the run with more time left is kept. If only one of them is over, or began too
// early, the other one is kept anyway.
struct IFeatureMergerInstancePicker {
    virtual ~IFeatureMergerInstancePicker() = default;
    virtual ActivatedFeature PickInstance(const ActivatedFeature& current,
                                          const ActivatedFeature& cloud) const = 0;
};

// If a merge drops one of two runs because it has less time left, pays what the player has earned
// in it. Ignored for handlers that implement IFeatureMergerInstancePicker.
struct IEndPreviousFeature {
    virtual ~IEndPreviousFeature() = default;
    virtual void EndPreviousInstanceOfFeature(ActivatedFeatureInstanceData& instance) const = 0;
};
