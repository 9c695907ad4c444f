/*
 * Hands out levels from a list of references and reads their text from content/. Get resolves the
 * index and track once and gives the entry to a proxy, which creates the asset on demand and keeps
 * it until it's unloaded. The proxy points into the references and to the database, so both must
 * outlive it.
 */
#include "LevelAssetDatabase.h"

#include "engine/files/roots.h"
#include "foundation/files/file_system.h"

#include <filesystem>

std::expected<std::string, std::string> ReadLevelFile(const std::string& assetId) {
    return FileSystem::ReadAllText(fileRoots.content + "/" + assetId + ".json");
}

namespace {
class Proxy : public ILevelAssetProxy {
public:
    Proxy(const LevelAssetDatabase& database, const LevelAssetReference* reference, int index,
          std::string trackId)
        : database_(database), reference_(reference), index_(index), trackId_(std::move(trackId)) {}

    int Index() const override { return index_; }
    const std::string& TrackId() const override { return trackId_; }
    int Revision() const override { return database_.GetRevision(); }
    void UnloadAsset() override { asset_.reset(); }

    std::shared_ptr<const ILevelAsset> LoadAsset() override {
        if (asset_ || !reference_) return asset_;
        const std::string& path = reference_->assetId;
        // Passes a function instead of the text, so nothing is read here. The function owns a copy
        // of the path and doesn't depend on the proxy.
        return asset_ = std::make_shared<LevelAsset>(std::filesystem::path(path).stem(),
                                                     [path] { return ReadLevelFile(path); });
    }

    const LevelMetaData* MetaData() const override {
        return reference_ && reference_->metaData ? &*reference_->metaData : nullptr;
    }

private:
    const LevelAssetDatabase& database_;
    const LevelAssetReference* const reference_;
    const int index_;
    const std::string trackId_;
    std::shared_ptr<const ILevelAsset> asset_;
};
}  // namespace

std::unique_ptr<ILevelAssetProxy> LevelAssetDatabase::Get(int index, std::string trackId) const {
    // Makes TrackId() tell where the level really comes from. If track "b" only replaces level 3,
    // Get(3, "b") keeps "b" and Get(4, "b") has an empty track. An index outside the main list
    // still gives a proxy, whose LoadAsset returns null.
    if (!references_.levels.FindTrack(index, trackId)) trackId.clear();
    const LevelAssetReference* const reference = references_.levels.Find(index, trackId);
    return std::make_unique<Proxy>(*this, reference, index, std::move(trackId));
}
