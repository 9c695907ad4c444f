// The names under which certain levels and episodes are reported to outside services.
#pragma once
#include "foundation/records/members.h"

#include <string>
#include <vector>

struct SpecificLevelEventData {
    int LevelNumber = 0;  // number of completed levels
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

// If a level or episode has several entries, the first one wins.
struct SpecificExternalAnalyticsConfig {
    std::vector<SpecificLevelEventData> Levels;
    std::vector<SpecificEpisodeEventData> Episodes;

    void Members(MemberList& m) {
        m("levels", Levels);
        m("episodes", Episodes);
    }
};
