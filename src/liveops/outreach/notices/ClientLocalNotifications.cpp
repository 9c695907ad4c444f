#include "ClientLocalNotifications.h"

#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "boot/loading/BootFlow.h"
#include "economy/lives/ILivesManager.h"
#include "engine/node/templates.h"
#include "foundation/collections/contains.h"
#include "foundation/random/random.h"
#include "foundation/time/date_helper.h"
#include "level/next/IMainProgressionModel.h"
#include "liveops/features/FeatureData.h"
#include "liveops/features/FeatureLocks.h"
#include "liveops/features/IFeatureManager.h"
#include "liveops/outreach/IScheduler.h"
#include "ui/languages/L.h"

#include <algorithm>

// ---------------------------------------------------------------- texts
const ClientLocalNotificationMetaData& ClientLocalNotificationMetaData::Load() {
    static const ClientLocalNotificationMetaData none;
    const auto* const shipped =
        Templates::Current().FindData<ClientLocalNotificationMetaData>(path);
    return shipped ? *shipped : none;
}

std::optional<ClientLocalNotificationMessage> ClientLocalNotificationMetaData::TryGetMessage(
    std::string_view key) const {
    const auto found = std::ranges::find(messages, key, &ClientLocalNotificationMessageEntry::key);
    return found == messages.end() ? std::nullopt : std::optional(found->message);
}

std::optional<std::string> ClientLocalNotificationMetaData::TryGetRandomMessage() const {
    if (randomMessages.empty()) return {};
    return randomMessages[std::size_t(VellumRandom().Range(0, int(randomMessages.size())))];
}

static Notification CreateNotification(const std::string& id, DateTime when,
                                       const std::string& body) {
    Notification notice;
    notice.Id = id;
    notice.UtcWhen = when;
    notice.Body = L::Get(body);
    return notice;
}

// ---------------------------------------------------------------- lives
LocalLivesNotification::LocalLivesNotification(
    IConfigGetter<ClientLocalNotificationsConfig>& config, IScheduler& scheduler,
    ILivesManager& livesManager)
    : config_(config),
      scheduler_(scheduler),
      changed_(livesManager.LivesChanged.Connect(
          [this](const LivesChangedInfo& info) { UpdateSchedule(info); })) {}

void LocalLivesNotification::UpdateSchedule(const LivesChangedInfo& info) {
    if (info.maxLives < 1) return;  // not known until the game has booted
    scheduler_.CancelNotification(NOTIFICATION_ID);
    if (!config_.Get()->LivesEnabled || info.currentLives >= 1) return;
    const auto message = ClientLocalNotificationMetaData::Load().TryGetMessage(NOTIFICATION_ID);
    if (!message) return;
    const double seconds = double(info.lifeRegenerationTime) * (info.maxLives - info.currentLives);
    scheduler_.ScheduleNotification(CreateNotification(
        NOTIFICATION_ID, DateTime::UtcNow() + TimeSpan::FromSeconds(seconds), message->body));
}

// ---------------------------------------------------------------- new features
LocalNewFeatureNotification::LocalNewFeatureNotification(
    IConfigGetter<ClientLocalNotificationsConfig>& config, IScheduler& scheduler,
    IFeatureManager& featureManager, const FeatureLocks& locks, IMainProgressionModel& progression)
    : config_(config),
      scheduler_(scheduler),
      featureManager_(featureManager),
      locks_(locks),
      updated_(featureManager.OnFeatureListUpdated.Connect([this] { UpdateSchedule(); })),
      progressed_(progression.ProgressChanged.Connect([this] {
          if (LockedTypes() != locked_) UpdateSchedule();
      })) {}

std::vector<std::string> LocalNewFeatureNotification::LockedTypes() const {
    std::vector<std::string> locked = config_.Get()->OnNewFeatureTypes;
    std::erase_if(locked, [this](const std::string& type) { return !locks_.IsLocked(type); });
    return locked;
}

void LocalNewFeatureNotification::UpdateSchedule() {
    locked_ = LockedTypes();
    const auto config = config_.Get();
    if (!config->OnNewFeatureEnabled) return;
    for (const std::string& type : config->OnNewFeatureTypes)
        if (!UpdateSchedule(type)) return;
}

bool LocalNewFeatureNotification::UpdateSchedule(const std::string& type) {
    scheduler_.CancelNotification(type);
    if (Contains(locked_, type)) return true;
    const std::vector<FeatureData> upcoming = featureManager_.GetAllCloudUpcomingFeatures();
    const auto next = std::ranges::find(upcoming, type, &FeatureData::Type);
    if (next == upcoming.end() || next->StartUnixTime <= 0) return true;
    const auto message = ClientLocalNotificationMetaData::Load().TryGetMessage(type);
    const DateTime start = DateHelper::GetDateTimeFromUnixTimestamp(next->StartUnixTime);
    if (!message || DateTime::UtcNow() > start) return false;
    Notification notice = CreateNotification(type, start, message->body);
    notice.Title = L::Get(message->title);
    scheduler_.ScheduleNotification(notice);
    return true;
}

// ---------------------------------------------------------------- after a while
LocalOfflineWeekNotification::LocalOfflineWeekNotification(
    IConfigGetter<ClientLocalNotificationsConfig>& config, IScheduler& scheduler,
    IApplicationLifeCycleEvents& lifeCycle, IBootFlowEvents& bootFlow)
    : config_(config),
      scheduler_(scheduler),
      booted_(bootFlow.BootCompleted.Connect([this] { UpdateSchedule(); })),
      returned_(lifeCycle.ApplicationWillEnterForeground.Connect([this] { UpdateSchedule(); })) {}

void LocalOfflineWeekNotification::UpdateSchedule() {
    scheduler_.CancelNotification(NOTIFICATION_ID);
    const auto config = config_.Get();
    if (!config->OfflineTimeEnabled) return;
    const auto message = ClientLocalNotificationMetaData::Load().TryGetRandomMessage();
    if (!message) return;
    const DateTime when =
        DateTime::UtcNow() + TimeSpan::FromSeconds(60.0 * config->OfflineTimeInMinutes);
    scheduler_.ScheduleNotification(CreateNotification(NOTIFICATION_ID, when, *message));
}
