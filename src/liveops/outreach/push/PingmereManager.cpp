/*
 * Links the push service to the rest of the game. The constructor connects to the life cycle, the
 * service and the notice board, and takes over the permission as it stands. Once the boot has
 * completed, the service starts and the tags are handed to it, and again at each return to the
 * foreground. An arriving message is announced and passed to the board; if it's shown on the
 * desktop, it's kept by id until a click on it is announced as well.
 */
#include "PingmereManager.h"

#include "analytics/events/EventClasses.h"
#include "analytics/events/IAnalytics.h"
#include "boot/constants/IConstantsProvider.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "foundation/log/log.h"
#include "foundation/records/type_name.h"
#include "persistence/device/ActivityManager.h"

namespace {
constexpr LogCategory pingmere{"Pingmere"};
// Renaming a key loses what is stored under it: without askedKey, a player who has turned
// notifications off would count as never asked.
constexpr auto askedKey = "PingmereManagerHasAskedForNotificationsPermission",
               playerIdKey = "PingmereManagerPlayerId";

struct RegisteredForPushEvent : AnalyticsEvent {
    RegisteredForPushEvent() = default;
    explicit RegisteredForPushEvent(const std::string& token) : AndroidRegistrationId(token) {}

    // Only AndroidRegistrationId gets the token. PushNotificationToken is left unset by both
    // constructors.
    OptionalParam<std::string> AndroidRegistrationId, PushNotificationToken;
    EventInfo Info() const override {
        return {.name = "registeredForPush", .category = "Pingmere"};
    }
    void Members(MemberList& m) override {
        m("AndroidRegistrationId", AndroidRegistrationId);
        m("PushNotificationToken", PushNotificationToken);
    }
};

// "[answer=12, from=Quenby]"
std::string TextOf(const Json& map) {
    // Keeps a null value apart from an empty table, which gives "[]".
    if (map.Is() == Json::Kind::Null) return "null";
    std::string entries;
    for (const auto& [name, value] : map.Members())
        entries += (entries.empty() ? "" : ", ") + name + "=" + value.AsText();
    return "[" + entries + "]";
}
}  // namespace

// Lets other files register the event class, which is hidden in the unnamed namespace above.
void AddPushEvents(EventClasses& events) { events.Add<RegisteredForPushEvent>(); }

PingmereManager::PingmereManager(const std::string& appId, PushService& service,
                                 IApplicationLifeCycleEvents& applicationLifeCycleEvents,
                                 IAnalytics& analytics, INoticeBoard& board)
    : appId_(appId),
      service_(service),
      analytics_(analytics),
      board_(board),
      booted_(applicationLifeCycleEvents.BootCompleted.Connect([this] { BootCompletedHandler(); })),
      returned_(applicationLifeCycleEvents.ApplicationWillEnterForeground.Connect(
          [this] { HandleApplicationWillEnterForeground(); })),
      permissionChanged_(service.PermissionChanged.Connect(
          [this](NoticePermissionState now, NoticePermissionState) {
              HandleNotificationPermissionChanged(now);
          })),
      received_(service.MessageArrived.Connect(
          [this](const PushMessageDTO& message) { HandleNotificationReceived(message); })),
      opened_(
          board.Opened.Connect([this](const std::string& id) { HandleNotificationOpened(id); })) {
    tagsReceived_ = service.TagsReceived.Connect([this](const Json& tags) {
        Log::Debug(pingmere, "HandleTagsReceived tags={0}", TextOf(tags));
        // Drops the connection from inside its own handler, so only the first answer is logged.
        tagsReceived_ = {};
    });
    LogState("Initialize");
    // The permission may date from an earlier run, and then no change is raised for it, so the
    // state is read here.
    UpdateSubscription(service_.Permission());
    // A registered player needs no question. Without this mark,
    // HandleNotificationPermissionChanged would also ignore later changes.
    if (isRegistered_) KorvanePlayerPrefs::SetBool(askedKey, true);
    LogState("Constructor");
}

// ---------------------------------------------------------------- the permission
bool PingmereManager::HasAskedForNotificationsPermission() {
    return KorvanePlayerPrefs::GetBool(askedKey);
}

// Reads the stored copy, so the id is still known after the permission has been withdrawn.
std::string PingmereManager::GetPlayerId() const {
    return KorvanePlayerPrefs::GetString(playerIdKey);
}

void PingmereManager::RegisterForPush() {
    if (HasAskedForNotificationsPermission()) return;
    LogState("RegisterForPush");
    // If the permission changes during this call, HandleNotificationPermissionChanged finds
    // askedKey still unset and ignores it. So the player is registered once, by the callback.
    service_.PromptForPermission(
        [this](NoticePermissionState permission) { HandlePushRegistration(permission); });
}

// Copies the address from the service. Without a subscription the token becomes empty, but the
// stored player id stays. Being registered takes both the permission and a token: Authorized with
// an empty token still gives false.
void PingmereManager::UpdateSubscription(NoticePermissionState permission) {
    const auto subscription = service_.Subscription();
    pushNotificationsToken_ = subscription ? subscription->pushToken : "";
    if (subscription) KorvanePlayerPrefs::SetString(playerIdKey, subscription->userId);
    isRegistered_ =
        permission == NoticePermissionState::Authorized && !pushNotificationsToken_.empty();
}

// Counts the player as asked whatever the answer is. The event is logged only if the registration
// worked.
void PingmereManager::HandlePushRegistration(NoticePermissionState permission) {
    KorvanePlayerPrefs::SetBool(askedKey, true);
    UpdateSubscription(permission);
    LogState("HandlePushRegistration");
    if (isRegistered_) analytics_.LogEvent(RegisteredForPushEvent(pushNotificationsToken_));
}

// Ignored until the player has been asked.
void PingmereManager::HandleNotificationPermissionChanged(NoticePermissionState current) {
    LogState("HandleNotificationPermissionChanged");
    if (!HasAskedForNotificationsPermission()) return;
    // A permission that comes back takes the same path as the first one, and logs the event again.
    // When it's withdrawn, only the flag changes, and the token stays until the next
    // UpdateSubscription.
    if (current == NoticePermissionState::Authorized)
        HandlePushRegistration(current);
    else
        isRegistered_ = false;
}

void PingmereManager::LogState(const char* context) const {
    // Saves the lookups below when nothing would be logged.
    if (!Log::IsEnabled()) return;
    const auto subscription = service_.Subscription();
    Log::Debug(pingmere,
               "{0}: \n*** hasAskedForNotificationsPermission={1}\n*** NotificationPermission={2}\n"
               "*** IsRegisteredForPushNotifications={3}\n*** Push Token: {4}\n"
               "*** Pingmere PlayerId: {5}\n*** IsSubscribed: {6}\n*** PushDisabled: {7}",
               context, HasAskedForNotificationsPermission(), NameOfChoice(service_.Permission()),
               isRegistered_, subscription ? subscription->pushToken : "",
               subscription ? subscription->userId : "", subscription ? "True" : "",
               subscription ? (service_.IsEnabled() ? "False" : "True") : "");
}

// ---------------------------------------------------------------- while the game is running
void PingmereManager::BootCompletedHandler() {
    // Must be set before SendTags, which does nothing until then.
    bootHasCompleted_ = true;
    service_.Start(appId_);  // not earlier, because the player may have to accept the terms first
    SendTags();
}

void PingmereManager::HandleApplicationWillEnterForeground() {
    LogState("ApplicationWillEnterForeground");
    SendTags();
}

void PingmereManager::SendTags() {
    // A provider that registers after the boot isn't asked at once: its tags first go out when the
    // game next returns to the foreground.
    if (bootHasCompleted_ && tagProvider_) service_.SendTags(tagProvider_->GetTags());
}

void PingmereManager::HandleNotificationReceived(const PushMessageDTO& message) {
    Log::Debug(pingmere,
               "HandleNotificationReceived - androidNotificationId={0}, additionalData={1}",
               message.Id, TextOf(message.AdditionalData));
    const Json::MemberMap& data = message.AdditionalData.Members();
    const PushNotificationData received{
        {message.Title, message.Body, message.LaunchUrl, {data.begin(), data.end()}}};
    // Raised before the board is asked, so listeners hear of each message, wherever it's shown.
    PushNotificationReceived.Raise(received);
    // The board reports a click by this id, so only messages on the desktop need to be kept. A
    // later message with the same id replaces the earlier one.
    if (board_.Show({message.Id, message.Title, message.Body}) ==
        INoticeBoard::DeliveryTarget::Desktop)
        shownNotifications_[message.Id] = received;
}

void PingmereManager::HandleNotificationOpened(const std::string& id) {
    const auto found = shownNotifications_.find(id);
    // The board also serves the scheduler's notifications, so an id that isn't kept here is
    // ignored.
    if (found == shownNotifications_.end()) return;
    // Taken out of the map before anything is raised. So a second click with this id finds
    // nothing, and listeners may cause new entries without disturbing this one.
    const PushNotificationData opened = std::move(found->second);
    shownNotifications_.erase(found);
    // Turned back into Json only for the log, because the payload keeps its data as a map.
    Json data = Json::Table({});
    for (const auto& [name, value] : opened.payload.additionalData) data.Set(name, value);
    constexpr auto action = "default", type = "Opened";  // notifications have no other buttons
    Log::Debug(pingmere,
               "HandleNotificationOpened - androidNotificationId={0}, additionalData={1}, "
               "actionID={2}, actionType={3}",
               id, TextOf(data), action, type);
    // A message without a link only raises the event.
    if (!opened.payload.launchURL.empty())
        ActivityManager::Message("onOpenUrl", opened.payload.launchURL);
    PushNotificationOpened.Raise(opened);
}

// If the constant is missing, the app id is empty, and PushService::Start then never begins to
// poll.
PingmereSystem::PingmereSystem(const IConstantsProvider& constantsProvider,
                               IApplicationLifeCycleEvents& applicationLifeCycleEvents,
                               IRequestFactory& requests, NoticePermission& permission,
                               IAnalytics& analytics, INoticeBoard& board)
    : service_(requests, permission),
      pushNotification(constantsProvider.FindConstantValue("PINGMERE_APP_ID").value_or(""),
                       service_, applicationLifeCycleEvents, analytics, board) {}
