#include "PackedArchives.h"

#include "cloud/content/ContentRecords.h"
#include "foundation/files/file_system.h"
#include "foundation/records/json_serializer.h"

std::vector<std::string> PackedArchives(const std::string& content) {
    std::vector<std::string> files;
    const auto text =
        FileSystem::ReadAllText(content + "/" + AssetBundleUrlDatabaseAsset::path + ".json");
    if (!text) throw std::runtime_error(text.error());
    const auto known = JsonSerializer::Decode<AssetBundleUrlDatabaseAsset>(*text);
    if (!known) throw std::runtime_error(known.error());
    for (const AssetBundleDatabaseEntry& entry : known->entries)
        files.push_back(content + "/served/" + entry.Filename);
    return files;
}
