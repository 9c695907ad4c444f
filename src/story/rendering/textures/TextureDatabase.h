// A folder below content/Textures is an archive with textures. Its pictures are known by their
// names, or by the ids that a file TextureDatabase.json beside them gives them:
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
    std::string customUsageContext;  // the only part of the game that needs them; empty: that of
                                     // their row in Archives.json
    void Members(MemberList& m);
};

struct IAssetBundleTextureDatabase {
    struct Place {
        std::string databaseGuid, textureGuid;  // the archive, and the name in there
    };
    virtual ~IAssetBundleTextureDatabase() = default;
    virtual std::optional<Place> TryGetDatabaseAndTextureGuids(
        const std::string& textureId) const = 0;
};

// What the build writes about all of them.
class AssetBundleTextureDatabase final : public IAssetBundleTextureDatabase {
public:
    struct Entry {
        std::string DatabaseId;
        std::vector<std::string> TextureGUIDs;
        std::vector<std::string> IdsInDatabase;
        std::vector<int> TextureIndicies;  // for each id that of its texture
        std::vector<std::string> SourceGUIDs;
        std::string UsageContext;

        void Members(MemberList& m);
        void OnMembersRead();
    };
    static constexpr const char* path = "TextureDatabase/TextureDatabase";

    std::vector<Entry> databases;
    void Members(MemberList& m) { m("databases", databases); }

    // Of several with one id the first counts.
    std::optional<Place> TryGetDatabaseAndTextureGuids(const std::string& textureId) const override;
    const std::vector<std::string>* TryGetTextureIds(const std::string& databaseId) const;
    std::string CreateLog() const;
};
