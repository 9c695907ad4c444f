// The events that analytics logs by itself, about sessions and the device.
#pragma once
#include "analytics/events/AnalyticsEvent.h"

// Declares events whose fields are their parameters, each with an Info that names it and, where it
// has parameters, a Members that lists them. An event is either built with its values by a
// constructor, or made empty and then filled through Members, as the console command does.
// AddDefaultEvents has to run before these events can be looked up by name in EventClasses.
class EventClasses;
struct ISystemInfo;

struct GameStartedUnregisteredDevice : AnalyticsEvent {
    // The constructor with arguments would otherwise remove the default one, which is needed to
    // make the event first and fill it later.
    GameStartedUnregisteredDevice() = default;
    GameStartedUnregisteredDevice(std::string deviceId, std::optional<std::string> lastSessionId,
                                  double sessionDuration, int lastSessionSummedCount);
    RequiredParam<std::string> DeviceId;
    OptionalParam<std::string> LastSessionId;
    OptionalParam<double> LastSessionDuration;  // seconds
    OptionalParam<int> LastSessionTotalEvents;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct GameEndedEvent : AnalyticsEvent {
    EventInfo Info() const override;
};

struct GameCrashedLastSessionEvent : AnalyticsEvent {
    GameCrashedLastSessionEvent() = default;
    // Explicit, so that a plain string isn't turned into an event by accident.
    explicit GameCrashedLastSessionEvent(std::string id) : CrashedSessionId(std::move(id)) {}
    RequiredParam<std::string> CrashedSessionId;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct NewPlayerEvent : AnalyticsEvent {
    // Preset, so an event made without arguments already has its required store.
    RequiredParam<std::string> Store{"google"};
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct UserIdChangedEvent : AnalyticsEvent {
    UserIdChangedEvent() = default;
    explicit UserIdChangedEvent(std::string id) : LastUserId(std::move(id)) {}
    RequiredParam<std::string> LastUserId;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct GameStartedEvent : AnalyticsEvent {
    GameStartedEvent() = default;
    // Takes just the two flags, as the package name and the store have their values from the
    // declarations below.
    GameStartedEvent(bool isFirstSession, bool coldBooted)
        : IsFirstSession(isFirstSession), ColdBooted(coldBooted) {}
    RequiredParam<std::string> PackageName{"harbour-tailor"};
    RequiredParam<bool> IsFirstSession, ColdBooted;
    RequiredParam<std::string> Store{"google"};
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

// Most texts that the host can't provide are empty, and storage sizes are always -1.
struct ClientDeviceEvent : AnalyticsEvent {
    ClientDeviceEvent() = default;
    // Reads systemInfo during construction and keeps no reference to it. The values are a snapshot
    // and don't follow later changes.
    explicit ClientDeviceEvent(const ISystemInfo& systemInfo);
    RequiredParam<std::string> Model, Device, DeviceName, DeviceType, DeviceModel, OperatingSystem,
        OperatingSystemVersion, OperatingSystemVellum, Manufacturer, TimezoneOffset,
        DeviceLanguageCode;
    OptionalParam<bool> AdTrackingEnabled;
    OptionalParam<double> AvailableInternalStorage, TotalInternalStorage, AvailableExternalStorage,
        TotalExternalStorage;
    RequiredParam<std::string> TrackingAuthorizationStatus, Store, InstallerName;
    // Stays unset after either constructor, and can be filled through Members.
    OptionalParam<std::string> TypeAllocationCode;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct RequiredParamMissing : AnalyticsEvent {
    RequiredParamMissing() = default;
    // All three arguments are strings, so the compiler won't notice a wrong order: event, member,
    // then type.
    RequiredParamMissing(std::string eventName, std::string memberName, std::string eventType)
        : MissingEventName(std::move(eventName)),
          MissingParamName(std::move(memberName)),
          MissingEventType(std::move(eventType)) {}
    RequiredParam<std::string> MissingEventName, MissingParamName, MissingEventType;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct ClientDeviceEventUtils {
    // Expects the host's free text, in upper or lower case, and returns "UNKNOWN" if no known
    // system occurs in it.
    static std::string GetOperatingSystem(std::string_view description,
                                          std::string_view deviceModel);
    static std::string GetTimezoneOffset(double secondsFromUtc);  // "+01": without the minutes
    // Takes the number of a SystemLanguage. Numbers outside the table are allowed.
    static std::string GetDeviceLanguageCode(int systemLanguage);
};

void AddDefaultEvents(EventClasses& events);
