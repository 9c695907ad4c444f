/*
 * Serves level databases straight from their source lists and level files, without an archive. The
 * getter builds a database the first time its id is asked for and keeps it. A database hands out
 * proxies, and a proxy resolves its index and track to a path and reads the file only in
 * LoadAsset. Proxies refer to their database, and databases to the template data, so each must
 * outlive what refers to it.
 */
#include "EditorLevelDatabaseGetter.h"

#include "engine/files/roots.h"
#include "engine/node/templates.h"
#include "foundation/files/file_system.h"
#include "foundation/log/log.h"

#include <algorithm>
#include <filesystem>

void LevelAssetDatabaseTrack::Level::Members(MemberList& m) {
    m("index", index);
    m("asset", asset);
}

void LevelAssetDatabaseTrack::Members(MemberList& m) {
    m("id", id);
    m("levelsAtIndices", levelsAtIndices);
}

void LevelAssetDatabaseWithSources::Members(MemberList& m) {
    m("mainLevels", mainLevels);
    m("tracks", tracks);
}

const std::string* LevelAssetDatabaseWithSources::GetAsset(int index,
                                                           std::string_view trackId) const {
    const auto track = std::ranges::find(tracks, trackId, &LevelAssetDatabaseTrack::id);
    // An empty trackId means the main list, even if some track has an empty id. A track without an
    // entry for this index also falls through to the main list.
    if (!trackId.empty() && track != tracks.end()) {
        const auto& levels = track->levelsAtIndices;
        const auto level = std::ranges::find(levels, index, &LevelAssetDatabaseTrack::Level::index);
        if (level != levels.end()) return &level->asset;
    }
    // With three main levels, 0 to 2 are found, while -1 and 3 give null.
    const bool isThere = index >= 0 && std::size_t(index) < mainLevels.size();
    return isThere ? &mainLevels[std::size_t(index)] : nullptr;
}

namespace {
constexpr LogCategory levelDatabases{"LevelDatabases"};

std::shared_ptr<const ILevelAsset> LoadLevel(const std::string& path) {
    const auto text = FileSystem::ReadAllText(fileRoots.content + "/" + path + ".json");
    // An empty file counts as a failure too. It needs its own message below, since `text` then
    // holds a value and no error.
    if (text && !text->empty())
        return std::make_shared<LevelAsset>(std::filesystem::path(path).stem(), *text);
    Log::Error(levelDatabases, "The level {0} can't be read: {1}", path,
               text ? "its file is empty" : text.error());
    return nullptr;
}

class Database : public ILevelAssetDatabase {
public:
    Database(std::string id, const LevelAssetDatabaseWithSources& source)
        : id_(std::move(id)), source_(source) {}

    const std::string& Id() const override { return id_; }
    int NumAvailable() const override { return int(source_.mainLevels.size()); }
    int GetRevision() const override { return 0; }
    std::string GetAssetBundleName() const override { return ""; }
    bool IsLoaded() const override { return true; }
    std::unique_ptr<ILevelAssetProxy> Get(int index, std::string trackId) const override;

private:
    friend class Proxy;
    const std::string id_;
    const LevelAssetDatabaseWithSources& source_;
};

class Proxy : public ILevelAssetProxy {
public:
    Proxy(const Database& database, int index, std::string trackId)
        : database_(database), index_(index), trackId_(std::move(trackId)) {}

    int Index() const override { return index_; }
    const std::string& TrackId() const override { return trackId_; }
    int Revision() const override { return database_.GetRevision(); }
    void UnloadAsset() override { asset_.reset(); }

    std::shared_ptr<const ILevelAsset> LoadAsset() override {
        const std::string* const path = database_.source_.GetAsset(index_, trackId_);
        // A failed load leaves asset_ null, so the next call tries to read the file again. After a
        // success the same asset is returned until UnloadAsset.
        if (!asset_ && path) asset_ = LoadLevel(*path);
        return asset_;
    }

private:
    const Database& database_;
    const int index_;
    const std::string trackId_;
    std::shared_ptr<const ILevelAsset> asset_;
};

std::unique_ptr<ILevelAssetProxy> Database::Get(int index, std::string trackId) const {
    return std::make_unique<Proxy>(*this, index, std::move(trackId));
}
}  // namespace

ILevelAssetDatabase& EditorLevelDatabaseGetter::Get(const std::string& databaseId) {
    // Creates a null entry for an unknown id. It stays if the lookup throws, and the next call
    // then looks for the source again.
    auto& database = databases_[databaseId];
    if (!database) {
        const auto* const source = Templates::Current().FindData<LevelAssetDatabaseWithSources>(
            "LevelDatabases/" + databaseId);
        if (!source) throw std::runtime_error("There is no level database \"" + databaseId + "\"");
        database = std::make_unique<Database>(databaseId, *source);
    }
    return *database;
}
