#pragma once
#include "analytics/events/AnalyticsEvent.h"

class EventClasses;
struct IAnalytics;

struct EpisodeSwitchCompleteEvent : BasicEvent {
    EpisodeSwitchCompleteEvent() = default;
    EpisodeSwitchCompleteEvent(std::string episodeId, int durationMs)
        : EpisodeId(std::move(episodeId)), DurationMS(durationMs) {}

    RequiredParam<std::string> EpisodeId;
    RequiredParam<int> DurationMS;

    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct IEpisodesAnalytics {
    virtual ~IEpisodesAnalytics() = default;
    virtual void EpisodeSwitchCompleted(const std::string& episodeId, int durationMs) = 0;
};

class EpisodesAnalytics final : public IEpisodesAnalytics {
public:
    explicit EpisodesAnalytics(IAnalytics& analytics) : analytics_(analytics) {}
    void EpisodeSwitchCompleted(const std::string& episodeId, int durationMs) override;

private:
    IAnalytics& analytics_;
};

void AddEpisodeEvents(EventClasses& events);
