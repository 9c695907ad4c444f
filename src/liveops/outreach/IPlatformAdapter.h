// Shows notifications on the device, even while the game isn't running.
#pragma once
#include "NotificationRepository.h"

// Notifications go out through the methods, and those received come back through the event. Both
// Schedule overloads are pure, so a class that implements only one stays abstract.
struct IPlatformAdapter {
    virtual ~IPlatformAdapter() = default;
    Event<const NotificationReceivedEventArgs&> NotificationReceived;

    virtual void Schedule(const Notification& notification) = 0;
    virtual void Schedule(const ScheduledNotifications& notifications) = 0;
    virtual void Update(const Notification& notification) = 0;
    // Takes only the id, so the caller needn't keep the notification.
    virtual void Cancel(std::string_view id) = 0;
    virtual void CancelAll() = 0;
};

// Shows nothing.
struct NullPlatformAdapter : IPlatformAdapter {
    // The empty methods accept any call, so callers need no check for a missing platform.
    void Schedule(const Notification&) override {}
    void Schedule(const ScheduledNotifications&) override {}
    void Update(const Notification&) override {}
    void Cancel(std::string_view) override {}
    void CancelAll() override {}
};
