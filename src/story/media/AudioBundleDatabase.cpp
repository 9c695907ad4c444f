/*
 * Finds the archive of a sound through a table built from two parallel lists. The table isn't
 * rebuilt once it has entries, so mappings must be added before the first lookup.
 */
#include "AudioBundleDatabase.h"

#include <algorithm>

void AudioBundleDatabase::Members(MemberList& m) {
    m("audioAssetGUIDs", audioAssetGUIDs_);
    m("audioAssetBundleIDLookups", audioAssetBundleIDLookups_);
    m("uniqueBundleIDs", uniqueBundleIDs_);
}

std::string AudioBundleDatabase::GetBundleID(const std::string& audioClipId) const {
    if (bundleLookups_.empty())
        for (std::size_t i = 0;
             i < std::min(audioAssetGUIDs_.size(), audioAssetBundleIDLookups_.size()); ++i)
            if (const auto bundle = std::size_t(audioAssetBundleIDLookups_[i]);
                bundle < uniqueBundleIDs_.size())
                bundleLookups_[audioAssetGUIDs_[i]] = bundle;
    const auto found = bundleLookups_.find(audioClipId);
    return found == bundleLookups_.end() ? "" : uniqueBundleIDs_[found->second];
}

void AudioBundleDatabase::AddAssetMapping(const std::string& clipGuid,
                                          const std::string& clipBundleId) {
    const auto found = std::ranges::find(uniqueBundleIDs_, clipBundleId);
    audioAssetGUIDs_.push_back(clipGuid);
    // For a new archive this is the index it is about to get: with two known, it stores 2, and the
    // next line appends at 2. Appending first could invalidate found.
    audioAssetBundleIDLookups_.push_back(int(found - uniqueBundleIDs_.begin()));
    if (found == uniqueBundleIDs_.end()) uniqueBundleIDs_.push_back(clipBundleId);
}
