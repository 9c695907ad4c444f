#include "VideoMatchLevelsState.h"

#include <algorithm>

void VideoMatchLevelData::Members(MemberList& m) {
    m("id", Id);
    m("lp", LastPlayedAtProgression);
    m("wp", WasPlayed);
}

const VideoMatchLevelData* VideoMatchLevelPersistableState::Find(const std::string& id) const {
    const auto found = std::ranges::find(LevelData, id, &VideoMatchLevelData::Id);
    return found == LevelData.end() ? nullptr : &*found;
}

void VideoMatchLevelPersistableState::MergeFromOther(const VideoMatchLevelPersistableState& newest,
                                                     const VideoMatchLevelPersistableState*) {
    for (const VideoMatchLevelData& other : newest.LevelData) {
        const auto own = std::ranges::find(LevelData, other.Id, &VideoMatchLevelData::Id);
        if (own == LevelData.end()) {
            LevelData.push_back(other);
            continue;
        }
        own->WasPlayed |= other.WasPlayed;
        own->LastPlayedAtProgression =
            std::max(own->LastPlayedAtProgression, other.LastPlayedAtProgression);
    }
}
