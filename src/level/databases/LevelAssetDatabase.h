// Levels as they lie below content/: for tools, and for tests.
#pragma once
#include "ILevelAssetDatabase.h"
#include "LevelAssetReferences.h"

#include <expected>

// The document of "levels/main/buttons", or why there is none.
std::expected<std::string, std::string> ReadLevelFile(const std::string& assetId);

class LevelAssetDatabase : public ILevelAssetDatabase {
public:
    // The references outlive it.
    LevelAssetDatabase(std::string id, const LevelAssetReferencesDatabase& references)
        : id_(std::move(id)), references_(references) {}

    const std::string& Id() const override { return id_; }
    int NumAvailable() const override { return int(references_.levels.levels.size()); }
    int GetRevision() const override { return references_.revision; }
    std::string GetAssetBundleName() const override { return ""; }
    bool IsLoaded() const override { return true; }
    std::unique_ptr<ILevelAssetProxy> Get(int index, std::string trackId) const override;
    const LevelAssetDatabaseMetaData* MetaData() const override { return &references_.metaData; }

private:
    const std::string id_;
    const LevelAssetReferencesDatabase& references_;
};
