// The dreams that the player has played: the "vml" section of the player's document.
#pragma once
#include "foundation/records/members.h"

#include <string>
#include <vector>

struct VideoMatchLevelData {
    std::string Id;
    int LastPlayedAtProgression = -1;
    bool WasPlayed = false;  // won or skipped, at least once

    void Members(MemberList& m);
};

struct VideoMatchLevelPersistableState {
    std::vector<VideoMatchLevelData> LevelData;  // for each dream that was ever checked

    void Members(MemberList& m) { m("ld", LevelData); }
    const VideoMatchLevelData* Find(const std::string& id) const;
    // Dreams that were played on any device stay played.
    void MergeFromOther(const VideoMatchLevelPersistableState& newest,
                        const VideoMatchLevelPersistableState* last);
};
