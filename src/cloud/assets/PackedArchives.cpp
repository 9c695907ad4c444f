#include "PackedArchives.h"

#include "cloud/content/ContentRecords.h"
#include "foundation/files/file_system.h"
#include "foundation/records/json_serializer.h"
#include "foundation/text/errors.h"

std::vector<std::string> PackedArchives(const std::string& content) {
    std::vector<std::string> files;
    const std::string text = ValueOrThrow(
        FileSystem::ReadAllText(content + "/" + AssetBundleUrlDatabaseAsset::path + ".json"));
    const auto known = ValueOrThrow(JsonSerializer::Decode<AssetBundleUrlDatabaseAsset>(text));
    for (const AssetBundleDatabaseEntry& entry : known.entries)
        files.push_back(content + "/served/" + entry.Filename);
    return files;
}
