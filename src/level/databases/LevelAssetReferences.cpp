/*
 * Resolves an index and a track id to a level's entry. A track is sparse and searched by the index
 * stored in each entry, while the main list is addressed by position. FindTrack decides whether
 * the track applies, and Find relies on that before it uses the main list.
 */
#include "LevelAssetReferences.h"

#include <algorithm>

static const LevelAssetReferenceWithIndex* FindLevel(const LevelAssetReferencesTrack& track,
                                                     int index) {
    const auto& levels = track.indexedLevels;
    const auto level = std::ranges::find(levels, index, &LevelAssetReferenceWithIndex::index);
    return level == levels.end() ? nullptr : &*level;
}

const LevelAssetReferencesTrack* LevelAssetReferencesWithTracks::FindTrack(
    int index, std::string_view trackId) const {
    if (trackId.empty()) return nullptr;
    const auto track = std::ranges::find(tracks, trackId, &LevelAssetReferencesTrack::trackId);
    return track != tracks.end() && FindLevel(*track, index) ? &*track : nullptr;
}

const LevelAssetReference* LevelAssetReferencesWithTracks::Find(int index,
                                                                std::string_view trackId) const {
    // FindLevel can't return null here, since FindTrack has just found an entry for this index. If
    // the track only has index 7, index 8 is taken from the main list.
    if (const auto* const track = FindTrack(index, trackId)) return FindLevel(*track, index);
    return index >= 0 && std::size_t(index) < levels.size() ? &levels[std::size_t(index)] : nullptr;
}
