#include "EpisodesAnalytics.h"

#include "analytics/events/EventClasses.h"
#include "analytics/events/IAnalytics.h"
#include "foundation/records/members.h"

EventInfo EpisodeSwitchCompleteEvent::Info() const {
    return {.name = "episodeSwitchComplete",
            .category = "Episodes",
            .description = "An Episode switch is complete"};
}

void EpisodeSwitchCompleteEvent::Members(MemberList& m) {
    m("EpisodeId", EpisodeId, "The episode switched to");
    m("DurationMS", DurationMS, "How long the episode switch took");
    BasicEvent::Members(m);
}

void EpisodesAnalytics::EpisodeSwitchCompleted(const std::string& episodeId, int durationMs) {
    analytics_.LogEvent(EpisodeSwitchCompleteEvent(episodeId, durationMs));
}

void AddEpisodeEvents(EventClasses& events) { events.Add<EpisodeSwitchCompleteEvent>(); }
