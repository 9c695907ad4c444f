// The base of all analytics events. Parameters are members:
//
//   struct LifeUsedEvent : BasicEvent {
//       RequiredParam<int>         LivesLeft;
//       OptionalParam<std::string> Reason;
//       EventInfo Info() const override;  // {.name = "lifeUsed", .category = "Economy"}
//       void Members(MemberList& m) override;  // its own first, then BasicEvent::Members(m)
//   };
#pragma once
#include "EventParams.h"

class MemberList;

// Why an event's definition was changed, by whom and for whom.
struct ChangeReason {
    const char *reason = "", *developer = "", *stakeholder = "";
};

struct EventInfo {
    const char* name;
    const char* category = "";
    const char* description = "";
    bool validationRequired = true;
    std::optional<ChangeReason> changeReason = {};
    bool unregisteredDevice = false;  // only for devices without an install id
};

struct AnalyticsEvent {
    virtual ~AnalyticsEvent() = default;
    virtual EventInfo Info() const = 0;
    virtual void Members(MemberList&) {}
};

// The parameters that most events share. Decorators of several modules fill them in. They must read
// the same values as PlayerStateParameters.cpp, otherwise events contradict the global state.
struct BasicEvent : AnalyticsEvent {
    OptionalParam<std::string> LevelSessionId;
    OptionalParam<int> AvailableMainMapLevels;
    RequiredParam<int> UserProgression;
    OptionalParam<std::string> AllActiveFeatureTypes, AllActiveFeatureInstances;
    RequiredParam<int> UserLives;
    RequiredParam<int> ConfigVersion;
    OptionalParam<std::string> FlowLocation, Context;

    void Members(MemberList& m) override;

    void SetLevelPlayingParameters(std::optional<std::string> levelSessionId);
    void SetMainLevelsParameters(int userProgression) { UserProgression = userProgression; }
    void SetFeatureManagerParameters(std::string allActiveFeatureTypes,
                                     std::string allActiveFeatureInstanceIds);
    void SetInventoryManagerParameters(int userLives) { UserLives = userLives; }
    void SetPuzzleCoreCommonProperties(std::string flowLocation, int configVersion,
                                       std::string context);
};

// An error that the game recovers from, but that somebody should look into.
struct ClientErrorEvent : AnalyticsEvent {
    ClientErrorEvent() = default;
    ClientErrorEvent(std::string errorName, std::string stackTrace,
                     const std::exception* exception = nullptr,
                     std::initializer_list<OptionalParam<std::string>> data = {});

    RequiredParam<std::string> errorName, stackTrace;
    OptionalParam<std::string> exception, data0, data1, data2, data3, data4, data5;

    EventInfo Info() const override;
    void Members(MemberList& m) override;
};
