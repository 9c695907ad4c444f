// What the player has dreamt: the section "vml" of their document.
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
    std::vector<VideoMatchLevelData> LevelData;  // of all that were ever looked at

    void Members(MemberList& m) { m("ld", LevelData); }
    const VideoMatchLevelData* Find(const std::string& id) const;
    // What was played once stays so.
    void MergeFromOther(const VideoMatchLevelPersistableState& newest,
                        const VideoMatchLevelPersistableState* last);
};
