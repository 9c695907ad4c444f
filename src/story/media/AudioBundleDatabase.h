// Maps each sound to its archive. Created by the build.
#pragma once
#include "foundation/records/members.h"

#include <string>
#include <unordered_map>
#include <vector>

class AudioBundleDatabase {
public:
    static constexpr const char* path = "Audio/AudioBundleDatabase";
    void Members(MemberList& m);

    const std::vector<std::string>& UniqueBundleIDs() const { return uniqueBundleIDs_; }
    // Empty if the sound isn't in any archive. If a name is listed twice, the last entry wins.
    std::string GetBundleID(const std::string& audioClipId) const;
    void AddAssetMapping(const std::string& clipGuid, const std::string& clipBundleId);

private:
    std::vector<std::string> audioAssetGUIDs_;
    std::vector<int> audioAssetBundleIDLookups_;  // for each sound, an index in uniqueBundleIDs_
    std::vector<std::string> uniqueBundleIDs_;
    mutable std::unordered_map<std::string, std::size_t> bundleLookups_;  // built when first needed
};
