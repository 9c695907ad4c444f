// Which levels and episodes services outside of the house want to hear of, and under which names.
#pragma once
#include "foundation/records/members.h"

#include <string>
#include <vector>

struct SpecificLevelEventData {
    int LevelNumber = 0;  // so many levels are completed
    std::string EventId;

    void Members(MemberList& m) {
        m("level", LevelNumber);
        m("eventId", EventId);
    }
};

struct SpecificEpisodeEventData {
    std::string EpisodeId, EventId;

    void Members(MemberList& m) {
        m("episodeId", EpisodeId);
        m("eventId", EventId);
    }
};

// Of several entries for one level or episode the first counts.
struct SpecificExternalAnalyticsConfig {
    std::vector<SpecificLevelEventData> Levels;
    std::vector<SpecificEpisodeEventData> Episodes;

    void Members(MemberList& m) {
        m("levels", Levels);
        m("episodes", Episodes);
    }
};
