// Each folder below content/Textures becomes an archive of textures. Their ids are their names, or
// those that a TextureDatabase.json in the folder gives them:
//
//   { textures: [{ id: "straw-hat", texture: "hat" }, { id: "best-hat", texture: "hat" }] }
#pragma once
#include "foundation/records/members.h"

#include <optional>
#include <string>
#include <vector>

struct TextureInfo {
    std::string id, texture;
    void Members(MemberList& m);
};

struct TextureDatabase {
    std::vector<TextureInfo> textures;
    // The part of the game that needs these textures. If empty, Archives.json decides.
    std::string customUsageContext;
    void Members(MemberList& m);
};

struct IAssetBundleTextureDatabase {
    struct Place {
        std::string databaseGuid, textureGuid;  // the archive, and the texture's name in it
    };
    virtual ~IAssetBundleTextureDatabase() = default;
    virtual std::optional<Place> TryGetDatabaseAndTextureGuids(
        const std::string& textureId) const = 0;
};

// The list of all textures, which the build writes.
class AssetBundleTextureDatabase final : public IAssetBundleTextureDatabase {
public:
    struct Entry {
        std::string DatabaseId;
        std::vector<std::string> TextureGUIDs;
        std::vector<std::string> IdsInDatabase;
        std::vector<int> TextureIndicies;  // for each id, the index of its texture
        std::vector<std::string> SourceGUIDs;
        std::string UsageContext;

        void Members(MemberList& m);
        void OnMembersRead();
    };
    static constexpr const char* path = "TextureDatabase/TextureDatabase";

    std::vector<Entry> databases;
    void Members(MemberList& m) { m("databases", databases); }

    // If several textures share an id, the first one wins.
    std::optional<Place> TryGetDatabaseAndTextureGuids(const std::string& textureId) const override;
    const std::vector<std::string>* TryGetTextureIds(const std::string& databaseId) const;
    std::string CreateLog() const;
};
