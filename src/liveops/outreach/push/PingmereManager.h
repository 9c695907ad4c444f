// The game's side of push messages: registers the player once, remembers the address for messages,
// and raises an event for each message that arrives.
#pragma once
#include "PushService.h"
#include "liveops/outreach/IPushNotification.h"
#include "liveops/outreach/notices/INoticeBoard.h"

class EventClasses;
struct IAnalytics;
struct IApplicationLifeCycleEvents;
struct IConstantsProvider;

// Holds references to the service, the analytics and the board, so all three must outlive it.
class PingmereManager : public IPushNotification {
public:
    PingmereManager(const std::string& appId, PushService& service,
                    IApplicationLifeCycleEvents& applicationLifeCycleEvents, IAnalytics& analytics,
                    INoticeBoard& board);

    // Raised for a click on a message that was shown on the desktop, with the data it arrived
    // with. The object passed is gone after the call, so listeners must copy what they keep.
    Event<const PushNotificationData&> PushNotificationOpened;

    // Becomes false once the player has been asked, and stays so if notifications are turned off
    // later.
    bool ShouldAskForPermission() const override { return !HasAskedForNotificationsPermission(); }
    bool IsRegisteredForNotifications() const override { return isRegistered_; }
    std::string GetPlayerId() const override;
    void RegisterForPush() override;
    // Keeps only a pointer, so the provider must live as long as this object. A second provider
    // replaces the first.
    void RegisterTagsProvider(const IPushTagProvider& tagProvider) override {
        tagProvider_ = &tagProvider;
    }
    // Pauses or resumes the requests for messages. The permission and
    // IsRegisteredForNotifications() stay as they are.
    void EnableSubscription() override { service_.SetEnabled(true); }
    void DisableSubscription() override { service_.SetEnabled(false); }

private:
    static bool HasAskedForNotificationsPermission();
    void LogState(const char* context) const;
    void BootCompletedHandler();
    void HandleApplicationWillEnterForeground();
    void HandlePushRegistration(NoticePermissionState permission);
    void HandleNotificationPermissionChanged(NoticePermissionState current);
    void HandleNotificationReceived(const PushMessageDTO& message);
    void HandleNotificationOpened(const std::string& id);
    void UpdateSubscription(NoticePermissionState permission);
    void SendTags();

    const std::string appId_;
    PushService& service_;
    IAnalytics& analytics_;
    INoticeBoard& board_;
    std::map<std::string, PushNotificationData> shownNotifications_;  // on the desktop, by id
    const IPushTagProvider* tagProvider_ = nullptr;
    bool isRegistered_ = false, bootHasCompleted_ = false;
    std::string pushNotificationsToken_;
    // Declared after the state that their handlers use, so they're destroyed before it.
    const Connection booted_, returned_, permissionChanged_, received_, opened_;
    Connection tagsReceived_;  // only for the first answer
};

class PingmereSystem {
public:
    PingmereSystem(const IConstantsProvider& constantsProvider,
                   IApplicationLifeCycleEvents& applicationLifeCycleEvents,
                   IRequestFactory& requests, NoticePermission& permission, IAnalytics& analytics,
                   INoticeBoard& board);

private:
    // Must stay above pushNotification, which refers to it: members are created in this order and
    // destroyed in reverse.
    PushService service_;

public:
    PingmereManager pushNotification;
};

void AddPushEvents(EventClasses& events);
