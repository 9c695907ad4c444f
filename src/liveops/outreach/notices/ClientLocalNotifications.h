// The game's own notifications: lives are full, a live feature begins, the player has been away for
// a while. Each is rescheduled whenever something may have changed, so there is at most one of
// each.
#pragma once
#include "boot/configuration/IConfigGetter.h"
#include "foundation/events/event.h"
#include "foundation/records/marks.h"
#include "foundation/records/members.h"

#include <optional>

class FeatureLocks;
struct IApplicationLifeCycleEvents;
struct IBootFlowEvents;
struct IFeatureManager;
struct ILivesManager;
struct IMainProgressionModel;
struct IScheduler;
struct LivesChangedInfo;

struct ClientLocalNotificationsConfig {
    bool LivesEnabled = false, OfflineTimeEnabled = false, OnNewFeatureEnabled = false;
    int OfflineTimeInMinutes = 0;
    // Each type needs a message in ClientLocalNotificationMetaData.json. If one is missing, the
    // types after it may not be announced either.
    std::vector<std::string> OnNewFeatureTypes;

    void Members(MemberList& m) {
        m("LivesEnabled", LivesEnabled);
        m("OfflineTimeEnabled", OfflineTimeEnabled);
        m("OfflineTimeInMinutes", OfflineTimeInMinutes);
        m("OnNewFeatureEnabled", OnNewFeatureEnabled);
        m("OnNewFeatureTypes", OnNewFeatureTypes);
    }
};

struct ClientLocalNotificationMessage {
    std::string title, body;

    void Members(MemberList& m) {
        m("title", title, Mark::SourceText);
        m("body", body, Mark::SourceText);
    }
};

struct ClientLocalNotificationMessageEntry {
    std::string key;  // the notification's id, or the type of a live feature
    ClientLocalNotificationMessage message;

    void Members(MemberList& m) {
        m("key", key);
        m("message", message);
    }
};

struct ClientLocalNotificationMetaData {
    static constexpr auto path = "ClientLocalNotificationMetaData";
    static const ClientLocalNotificationMetaData& Load();

    std::vector<ClientLocalNotificationMessageEntry> messages;
    std::vector<std::string> randomMessages;

    void Members(MemberList& m) {
        m("messages", messages);
        m("randomMessages", randomMessages, Mark::SourceText);
    }
    std::optional<ClientLocalNotificationMessage> TryGetMessage(std::string_view key) const;
    std::optional<std::string> TryGetRandomMessage() const;
};

class LocalLivesNotification {
public:
    static constexpr auto NOTIFICATION_ID = "lives-regenerated";
    LocalLivesNotification(IConfigGetter<ClientLocalNotificationsConfig>& config,
                           IScheduler& scheduler, ILivesManager& livesManager);

private:
    void UpdateSchedule(const LivesChangedInfo& info);

    IConfigGetter<ClientLocalNotificationsConfig>& config_;
    IScheduler& scheduler_;
    const Connection changed_;
};

// Features that are still locked for this player aren't announced until they are unlocked.
class LocalNewFeatureNotification {
public:
    LocalNewFeatureNotification(IConfigGetter<ClientLocalNotificationsConfig>& config,
                                IScheduler& scheduler, IFeatureManager& featureManager,
                                const FeatureLocks& locks, IMainProgressionModel& progression);

private:
    void UpdateSchedule();
    std::vector<std::string> LockedTypes() const;
    // If this returns false, the remaining types aren't updated.
    bool UpdateSchedule(const std::string& type);

    IConfigGetter<ClientLocalNotificationsConfig>& config_;
    IScheduler& scheduler_;
    IFeatureManager& featureManager_;
    const FeatureLocks& locks_;
    std::vector<std::string> locked_;  // at the last update
    const Connection updated_, progressed_;
};

class LocalOfflineWeekNotification {
public:
    static constexpr auto NOTIFICATION_ID = "week_offline";
    LocalOfflineWeekNotification(IConfigGetter<ClientLocalNotificationsConfig>& config,
                                 IScheduler& scheduler, IApplicationLifeCycleEvents& lifeCycle,
                                 IBootFlowEvents& bootFlow);

private:
    void UpdateSchedule();

    IConfigGetter<ClientLocalNotificationsConfig>& config_;
    IScheduler& scheduler_;
    const Connection booted_, returned_;
};

class ClientLocalNotificationsSystem {
public:
    ClientLocalNotificationsSystem(IConfigGetter<ClientLocalNotificationsConfig>& config,
                                   IScheduler& scheduler, ILivesManager& livesManager,
                                   IApplicationLifeCycleEvents& lifeCycle,
                                   IBootFlowEvents& bootFlow, IFeatureManager& featureManager,
                                   const FeatureLocks& locks, IMainProgressionModel& progression)
        : lives_(config, scheduler, livesManager),
          newFeature_(config, scheduler, featureManager, locks, progression),
          offlineWeek_(config, scheduler, lifeCycle, bootFlow) {}

private:
    LocalLivesNotification lives_;
    LocalNewFeatureNotification newFeature_;
    LocalOfflineWeekNotification offlineWeek_;
};
