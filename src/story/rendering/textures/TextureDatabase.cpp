#include "TextureDatabase.h"

#include <algorithm>

void TextureInfo::Members(MemberList& m) {
    m("id", id);
    m("texture", texture);
}

void TextureDatabase::Members(MemberList& m) {
    m("textures", textures);
    m("customUsageContext", customUsageContext, Mark::LeaveOut);
}

void AssetBundleTextureDatabase::Entry::Members(MemberList& m) {
    m("DatabaseId", DatabaseId);
    m("TextureGUIDs", TextureGUIDs);
    m("IdsInDatabase", IdsInDatabase);
    m("TextureIndicies", TextureIndicies);
    m("SourceGUIDs", SourceGUIDs);
    m("UsageContext", UsageContext);
}

// Removes ids without a texture.
void AssetBundleTextureDatabase::Entry::OnMembersRead() {
    const std::size_t count = std::min(IdsInDatabase.size(), TextureIndicies.size());
    std::vector<std::string> ids;
    std::vector<int> indices;
    for (std::size_t i = 0; i < count; ++i) {
        if (TextureIndicies[i] < 0 || std::size_t(TextureIndicies[i]) >= TextureGUIDs.size())
            continue;
        ids.push_back(std::move(IdsInDatabase[i]));
        indices.push_back(TextureIndicies[i]);
    }
    IdsInDatabase = std::move(ids);
    TextureIndicies = std::move(indices);
}

auto AssetBundleTextureDatabase::TryGetDatabaseAndTextureGuids(const std::string& textureId) const
    -> std::optional<Place> {
    for (const Entry& entry : databases) {
        const auto found = std::ranges::find(entry.IdsInDatabase, textureId);
        if (found == entry.IdsInDatabase.end()) continue;
        const auto index = std::size_t(found - entry.IdsInDatabase.begin());
        return Place{entry.DatabaseId,
                     entry.TextureGUIDs[std::size_t(entry.TextureIndicies[index])]};
    }
    return {};
}

const std::vector<std::string>* AssetBundleTextureDatabase::TryGetTextureIds(
    const std::string& databaseId) const {
    const auto found = std::ranges::find(databases, databaseId, &Entry::DatabaseId);
    return found == databases.end() ? nullptr : &found->IdsInDatabase;
}

std::string AssetBundleTextureDatabase::CreateLog() const {
    std::string log;
    for (const Entry& entry : databases) {
        log += entry.DatabaseId + "\n TextureGUIDs:\n";
        for (const std::string& texture : entry.TextureGUIDs) log += "   " + texture + "\n";
        log += " IdsInDatabase:\n";
        for (std::size_t i = 0; i < entry.IdsInDatabase.size(); ++i)
            log += "   " + entry.IdsInDatabase[i] +
                   " index: " + std::to_string(entry.TextureIndicies[i]) + "\n";
    }
    return log;
}
