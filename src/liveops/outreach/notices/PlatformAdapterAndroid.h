// Passes the scheduler's notifications on to the device, and remembers their numbers there.
#pragma once
#include "NoticeService.h"
#include "liveops/outreach/IDeepLinkHandlersRegistry.h"
#include "liveops/outreach/IPlatformAdapter.h"

class Commands;
struct IApplicationLifeCycleEvents;

struct PersistentAndroidNotification {
    std::string Id;
    int AndroidId = 0;
    DateTime FireTime;

    void Members(MemberList& m) {
        m("id", Id);
        m("androidId", AndroidId);
        m("fireTime", FireTime);
    }
};

class PlatformAdapterAndroid : public IPlatformAdapter {
public:
    PlatformAdapterAndroid(NoticeService& service, const IKorvaneDateTime& clock,
                           IApplicationLifeCycleEvents& applicationLifeCycleEvents);

    void Schedule(const Notification& notification) override;
    void Schedule(const ScheduledNotifications& notifications) override;
    void Update(const Notification& notification) override;
    void Cancel(std::string_view id) override;
    void CancelAll() override;

private:
    void AddNotification(const Notification& notification);
    void DropPastNotifications();
    void GetLastRespondedNotification();
    std::vector<PersistentAndroidNotification>::iterator Find(std::string_view id);

    NoticeService& service_;
    const IKorvaneDateTime& clock_;
    PlayerPrefsSignedString slot_{"LocalNotifications", "AndroidIds"};
    LocalStorageJSONObject<std::vector<PersistentAndroidNotification>> storage_{slot_};
    std::vector<PersistentAndroidNotification> records_ = storage_.Load();
    bool hasBooted_ = false;
    const Connection received_, opened_, booted_, returned_;
};

// A click on a notification arrives as a link. NoticeService.cpp and the option --notice make these
// links, and must use the same domain, or a click has no effect.
class NoticeDeepLinkHandler : public IDeepLinkHandler {
public:
    explicit NoticeDeepLinkHandler(NoticeService& service) : service_(service) {}
    std::string GetDomain() const override { return "notice"; }
    void Handle(const DeepLink& deepLink) override;
    bool HandlesInternalLinks() const override { return true; }

private:
    NoticeService& service_;
};

// Creates the service, the adapter and the link handler for the running game.
class PlatformNoticesSystem {
public:
    PlatformNoticesSystem(IActivityEvents& activity, const NoticePermission& permission,
                          IApplicationLifeCycleEvents& lifeCycle, IDeepLinkHandlersRegistry& links);

private:
    const KorvaneDateTime clock_;

public:
    NoticeService service;
    PlatformAdapterAndroid platform;

private:
    NoticeDeepLinkHandler links_{service};
    const Connection frameEnded_, hidden_;
};
