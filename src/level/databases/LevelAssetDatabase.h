// Reads levels directly from their files in content/, for tools and tests.
#pragma once
#include "ILevelAssetDatabase.h"
#include "LevelAssetReferences.h"

#include <expected>

// Returns the text of a level file, given as "levels/main/buttons", or why it can't be read.
std::expected<std::string, std::string> ReadLevelFile(const std::string& assetId);

class LevelAssetDatabase : public ILevelAssetDatabase {
public:
    // `references` must outlive the database.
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
