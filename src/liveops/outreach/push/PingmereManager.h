// The game's side of push messages: asks for the permission once, remembers where messages go, and
// tells everybody what has come.
#pragma once
#include "PushService.h"
#include "liveops/outreach/IPushNotification.h"

class EventClasses;
struct IAnalytics;
struct IApplicationLifeCycleEvents;
struct IConstantsProvider;

class PingmereManager : public IPushNotification {
public:
    PingmereManager(const std::string& appId, PushService& service,
                    IApplicationLifeCycleEvents& applicationLifeCycleEvents, IAnalytics& analytics);

    bool ShouldAskForPermission() const override { return !HasAskedForNotificationsPermission(); }
    bool IsRegisteredForNotifications() const override { return isRegistered_; }
    std::string GetPlayerId() const override;
    void RegisterForPush() override;
    void RegisterTagsProvider(const IPushTagProvider& tagProvider) override {
        tagProvider_ = &tagProvider;
    }
    void EnableSubscription() override { service_.SetEnabled(true); }
    void DisableSubscription() override { service_.SetEnabled(false); }

private:
    static bool HasAskedForNotificationsPermission();
    void LogState(const char* context) const;
    void BootCompletedHandler();
    void HandleApplicationWillEnterForeground();
    void HandlePushRegistration(MayRing permission);
    void HandleNotificationPermissionChanged(MayRing current);
    void HandleNotificationReceived(const PushMessageDTO& message);
    void TakeSubscription(MayRing permission);
    void SendTags();

    PushService& service_;
    IAnalytics& analytics_;
    const IPushTagProvider* tagProvider_ = nullptr;
    bool isRegistered_ = false, bootHasCompleted_ = false;
    std::string pushNotificationsToken_;
    const Connection booted_, returned_, permissionChanged_, received_;
};

class PingmereSystem {
public:
    PingmereSystem(const IConstantsProvider& constantsProvider,
                   IApplicationLifeCycleEvents& applicationLifeCycleEvents,
                   IRequestFactory& requests, NoticePermission& permission, IAnalytics& analytics);

private:
    PushService service_;

public:
    PingmereManager pushNotification;
};

void AddPushEvents(EventClasses& events);
