// The game's analytics. Logs the events of all modules, and its own events at the start of each
// session.
#pragma once
#include "EventHistory.h"
#include "EventLogger.h"
#include "KorvaneAnalyticsConfiguration.h"
#include "UnregisteredDeviceSession.h"
#include "analytics/events/EventDecorators.h"
#include "analytics/events/IAnalytics.h"
#include "analytics/upload/AnalyticsUploads.h"
#include "boot/configuration/IConfigGetter.h"
#include "foundation/values/single_instance.h"
#include "liveops/privacy/IPlayerConsent.h"

struct IActivityEvents;
struct IApplicationLifeCycleEvents;
struct IConstantsProvider;
struct ICrashService;
struct IInstallId;
struct ISystemInfo;

class KorvaneAnalytics : public IAnalytics, public SingleInstance<KorvaneAnalytics> {
public:
    // Logs the first events. Throws if the event definitions can't be read or are incomplete. Reads
    // the configuration only once, so changes take effect at the next start.
    KorvaneAnalytics(ISystemInfo& systemInfo, IActivityEvents& activity,
                     IApplicationLifeCycleEvents& lifeCycle, ICrashService& crashService,
                     IInstallId& installId, IWebRequestFactory& web, IConstantsProvider& constants,
                     IConfigGetter<KorvaneAnalyticsConfiguration>& configuration,
                     const IPlayerConsentsPresenter& consents);

    using IAnalytics::LogEvent;
    void LogEvent(AnalyticsEvent& event) override;
    Connection Register(const IStatefulParameter& parameter) override {
        return globalState_.Register(parameter);
    }
    Connection RegisterDecorator(const IEventDecorator& decorator) override {
        return decorators_.RegisterDecorator(decorator);
    }

    const EventHistory& History() const { return history_; }
    const EventDefinitionRepository& Definitions() const { return definitions_; }
    const EventsStore& Store() const { return uploads_.Store(); }
    bool IsSending() const { return consents_.HasAsked() && uploads_.IsUploading(); }

private:
    void RememberUser();
    void EnterForeground();
    void LogUnregisteredDevice();
    enum class Boot { Cold, FromBackground };
    void LogStart(Boot boot, const std::string& lastUserId, double lastActive);

    const ISystemInfo& systemInfo_;
    ICrashService& crashService_;
    IInstallId& installId_;
    const IPlayerConsentsPresenter& consents_;  // nothing is sent until the player has been asked
    const ApplicationData data_;
    const EventDefinitionRepository definitions_;
    GlobalState globalState_;
    TimestampRepository timestamps_;
    SessionIdRepository sessions_;
    DecoratorRegistry decorators_;
    AnalyticsUploads uploads_;
    EventLogger logger_;
    UnregisteredDeviceSession unregisteredSession_;
    EventHistory history_;
    ComputedParameters ownParameters_{*this};
    std::vector<Connection> connections_;
};

void AddDefaultGlobalState(EventClasses& events);
