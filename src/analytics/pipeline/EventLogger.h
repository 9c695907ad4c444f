// Turns events into records, and has them counted, stored and sent.
#pragma once
#include "GlobalState.h"
#include "Sessions.h"
#include "analytics/upload/IEventCountLogger.h"
#include "analytics/upload/IEventsUploader.h"

class EventLogger {
public:
    struct Services {
        const EventClasses& classes;
        const EventDefinitionRepository& definitions;
        GlobalState& globalState;
        ITimestampRepository& timestamps;
        IEventsUploader& uploader;
        IEventCountLogger& eventCounter;
    };
    enum class MissingParameters { Reported, Thrown };

    EventLogger(const Services& services, MissingParameters missing)
        : services_(services), missing_(missing) {}

    // If the global state is due, its record is stored first.
    void LogEvent(const AnalyticsEvent& event);
    // The event belongs to the last session, so its time is when the player was last active.
    void LogGameEndedEvent(double lastActive);

    Event<const analytics::Event&> EventLogged;

private:
    void LogNormalEvent(const AnalyticsEvent& event, double timestamp);
    void ReportMissing(const AnalyticsEvent& event,
                       const std::vector<analytics::Parameter>& parameters);
    void AddDefaultParameters(analytics::Event& event, double timestamp) const;
    void Store(const analytics::Event& event, double timestamp);
    static Routine StoreAndUpload(IEventsUploader& uploader, SerializedEvent event);

    Services services_;
    MissingParameters missing_;
};
