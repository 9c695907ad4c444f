// Says in which archive each sound lies. Written with the content.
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
    // Empty for what isn't in any. Of a name that is there twice the last entry counts.
    std::string GetBundleID(const std::string& audioClipId) const;
    void AddAssetMapping(const std::string& clipGuid, const std::string& clipBundleId);

private:
    std::vector<std::string> audioAssetGUIDs_;
    std::vector<int> audioAssetBundleIDLookups_;  // beside them: places in the next list
    std::vector<std::string> uniqueBundleIDs_;
    mutable std::unordered_map<std::string, std::size_t> bundleLookups_;  // made when first needed
};
