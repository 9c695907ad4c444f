/*
 * Sets up the analytics of the game and logs the events that open a session. The constructor loads
 * the definitions, connects to the life cycle of the app, starts a session and calls LogStart; a
 * return to the foreground starts another session the same way. Other events enter through
 * LogEvent, pass the decorators and go to the logger. Several steps read a saved value just before
 * a later step overwrites it, so their order matters.
 */
#include "KorvaneAnalytics.h"

#include "DefaultEvents.h"
#include "analytics/events/AnalyticsLog.h"
#include "boot/constants/IConstantsProvider.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "diagnostics/crash/ICrashService.h"
#include "engine/files/roots.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "persistence/device/IActivityEvents.h"
#include "persistence/device/ISystemInfo.h"
#include "persistence/store/IInstallId.h"

namespace {
// The first two are keys of saved preferences. With another name for the first, existing players
// would count as new, because a missing flag is read as true.
constexpr const char *isFirstSessionKey = "KorvaneAnalyticsIsFirstSession",
                     *lastUserIdKey = "KorvaneAnalyticsLastUserId", *platform = "ANDROID";

// Constants that aren't found become empty strings. The version code has to start with a number,
// otherwise std::stoi throws and the analytics can't be constructed.
ApplicationData DataOf(const ISystemInfo& systemInfo, const IConstantsProvider& constants) {
    const auto constant = [&](const char* name) {
        return constants.FindConstantValue(name).value_or("");
    };
    return {.AppId = constant("KORVANE_ANALYTICS_APP_ID"),
            .UserId = systemInfo.GetDeviceId(),
            .Platform = platform,
            .PackageName = systemInfo.GetPackageName(),
            .VersionName = systemInfo.GetVersionName(),
            .VersionCode = std::stoi(systemInfo.GetVersionCode()),
            .Secret = constant("KORVANE_ANALYTICS_SECRET")};
}

}  // namespace

// These are all named, so they're sent under their own names without a slot. The constructor
// supplies a value for each under the same name, so a change here needs one there.
void AddDefaultGlobalState(EventClasses& events) {
    using enum ParameterType;
    events.AddGlobalState({"platform", String, true, "The platform the game is running on"});
    // The service finds the sessions by this name (KeepRecords in service/subjects/Collector.cpp).
    events.AddGlobalState({"sessionId", String, true, "The id of the current session"});
    events.AddGlobalState({.name = "userId",
                           .type = String,
                           .isNamed = true,
                           .description = "The id of the current user",
                           .isPersonal = true});
    events.AddGlobalState({"versionCode", Int, true, "The version code of the game"});
    events.AddGlobalState({"versionName", String, true, "The version name of the game"});
}

KorvaneAnalytics::KorvaneAnalytics(ISystemInfo& systemInfo, IActivityEvents& activity,
                                   IApplicationLifeCycleEvents& lifeCycle,
                                   ICrashService& crashService, IInstallId& installId,
                                   IWebRequestFactory& web, IConstantsProvider& constants,
                                   IConfigGetter<KorvaneAnalyticsConfiguration>& configuration,
                                   const IPlayerConsentsPresenter& consents)
    : systemInfo_(systemInfo),
      crashService_(crashService),
      installId_(installId),
      consents_(consents),
      data_(DataOf(systemInfo, constants)),
      definitions_(EventDefinitionRepository::LoadFromDisk(
          fileRoots.content + "/KorvaneAnalytics/EventDefinitions.json", EventClasses::All())),
      globalState_(EventClasses::All(), definitions_),
      uploads_({data_, installId, web,
                [this](std::string_view name) {
                    return definitions_.GetEventDefinition(name).unregisteredDeviceEvent;
                },
                [&consents] { return consents.HasAsked(); }},
               configuration.Get()->SendToStagingModulo),
      logger_({EventClasses::All(), definitions_, globalState_, timestamps_, uploads_, uploads_},
              EventLogger::MissingParameters::Reported),
      unregisteredSession_(timestamps_, installId, logger_) {
    Log::Info(analyticsLog, "appId={0}, version={1} ({2}), userId=***", data_.AppId,
              data_.VersionName, data_.VersionCode);
    // Connected before LogStart, so the history includes the first events. Listeners that connect
    // to EventLogged after the construction don't get those.
    connections_.push_back(logger_.EventLogged.Connect([this](const analytics::Event& event) {
        history_.Add(event);
        EventLogged.Raise(event);
    }));
    // Has to be read before RememberUser, which overwrites it with the current user's id.
    const std::string lastUserId = KorvanePlayerPrefs::GetString(lastUserIdKey);
    const double lastActive = timestamps_.GetPersistedLastActiveTimestamp();
    RememberUser();
    connections_.push_back(
        lifeCycle.ApplicationWillEnterForeground.Connect([this] { EnterForeground(); }));
    // Saves the time whenever focus is lost or the app quits. The next start uses it as the time
    // of the gameEnded event.
    connections_.push_back(activity.FocusChanged.Connect([this](bool focused) {
        if (!focused) timestamps_.UpdateLastActiveTimestamp();
    }));
    connections_.push_back(
        activity.Quitting.Connect([this] { timestamps_.UpdateLastActiveTimestamp(); }));
    connections_.push_back(
        installId.ValueSet.Connect([this] { FiberCtrl::Pool().Run(uploads_.UploadEvents()); }));
    // Comes before LogStart, whose events need the new session id. As that id is part of the
    // global state, a changed one makes a global state record due with the next LogEvent.
    sessions_.NewSession();

    // The functions are called each time the global state is read, so a new session id is picked
    // up without registering again. They capture this, so the object must not move.
    ownParameters_.Add("platform", [] { return ParameterValue{std::string(platform)}; });
    ownParameters_.Add("sessionId",
                       [this] { return ParameterValue{sessions_.GetCurrentSessionId()}; });
    ownParameters_.Add("userId", [this] { return ParameterValue{data_.UserId}; });
    ownParameters_.Add("versionCode", [this] { return ParameterValue{data_.VersionCode}; });
    ownParameters_.Add("versionName", [this] { return ParameterValue{data_.VersionName}; });
    LogStart(Boot::Cold, lastUserId, lastActive);
}

// The decorators run first because the logger reads the event's members right away. The gameEnded
// event and reports of missing parameters go straight to the logger and aren't decorated.
void KorvaneAnalytics::LogEvent(AnalyticsEvent& event) {
    decorators_.InvokeDecorators(event);
    logger_.LogEvent(event);
}

// Another user on the same device is a new player.
void KorvaneAnalytics::RememberUser() {
    // On the very first start the saved id differs too, but the flag is still true by default, so
    // nothing is reset. If user "a" was saved and "b" starts the game, the flag becomes true again
    // and LogStart treats "b" as a new player.
    const std::string& userId = data_.UserId;
    if (KorvanePlayerPrefs::GetString(lastUserIdKey) != userId &&
        !KorvanePlayerPrefs::GetBool(isFirstSessionKey, true)) {
        Log::Info(analyticsLog, "The user id has changed");
        KorvanePlayerPrefs::SetBool(isFirstSessionKey, true);
    }
    KorvanePlayerPrefs::SetString(lastUserIdKey, userId);
}

// The user id is read only at construction, so there's no change of user to report here and
// LogStart gets an empty id.
void KorvaneAnalytics::EnterForeground() {
    Log::Info(analyticsLog, "ApplicationWillEnterForeground");
    uploads_.ResetActiveCollectors();
    const double lastActive = timestamps_.GetPersistedLastActiveTimestamp();
    sessions_.NewSession();
    LogStart(Boot::FromBackground, "", lastActive);
}

void KorvaneAnalytics::LogUnregisteredDevice() {
    // Read before ResetSession, which starts the record of the current session. The event reports
    // the session before it.
    const PersistedUnregisteredDeviceSession last = unregisteredSession_.GetSessionInfo();
    unregisteredSession_.ResetSession(sessions_.GetCurrentSessionId());
    std::optional<std::string> lastId;
    if (!last.LastSessionId.empty()) lastId = last.LastSessionId;
    LogEvent(GameStartedUnregisteredDevice(data_.UserId, std::move(lastId), last.SessionDuration,
                                           last.LastSessionSummedCount));
}

// The caller reads lastActive before anything is logged, because each event overwrites the saved
// time, and gameEnded needs the old one.
void KorvaneAnalytics::LogStart(Boot boot, const std::string& lastUserId, double lastActive) {
    // Read once, since the flag is cleared further down while GameStartedEvent still needs the old
    // value.
    const bool isFirst = KorvanePlayerPrefs::GetBool(isFirstSessionKey, true);
    if (!installId_.IsSet()) LogUnregisteredDevice();
    // A new player has no earlier session that could have ended.
    if (!isFirst) logger_.LogGameEndedEvent(lastActive);
    // The crash was in the last run of the program, so only the first session of this run reports
    // it.
    if (boot == Boot::Cold && crashService_.DidCrashInLastSession())
        LogEvent(GameCrashedLastSessionEvent(sessions_.GetPreviousSessionId()));
    if (isFirst) {
        LogEvent(NewPlayerEvent());
        // With "a" saved and "b" playing, this reports "a" right after the new player event. On a
        // fresh install there's no saved id, so only the new player event is logged.
        if (!lastUserId.empty() && lastUserId != data_.UserId)
            LogEvent(UserIdChangedEvent(lastUserId));
        KorvanePlayerPrefs::SetBool(isFirstSessionKey, false);
    }
    LogEvent(GameStartedEvent(isFirst, boot == Boot::Cold));
    LogEvent(ClientDeviceEvent(systemInfo_));
    timestamps_.UpdateLastActiveTimestamp();
    FiberCtrl::Pool().Run(uploads_.UploadEvents(), StepOnce::Yes);
}
