/*
 * Finds assets in archives by name, whatever their case and with or without an extension. An
 * opened archive collects the names of its files once and searches that list. The loader gets
 * texts straight from an archive, and nodes by turning a bundle's asset name into the path of a
 * template.
 */
#include "asset_loader.h"

#include "engine/files/archive.h"
#include "foundation/text/strings.h"

#include <algorithm>

namespace {
// A dot in a folder name doesn't count: "views/board.prefab" becomes "views/board", but
// "v1.2/board" stays as it is.
std::string_view WithoutExtension(std::string_view file) {
    const std::size_t dot = file.rfind('.');
    return dot == file.npos || file.find('/', dot) != file.npos ? file : file.substr(0, dot);
}

// The names of all files in an archive, collected when an asset is first looked up.
struct AssetNames {
    struct Asset {
        std::string name, path;  // "views/board" and "Red.assetbundle/Views/Board"
    };
    std::vector<Asset> all;
};

class OpenedArchive final : public IAssetBundle {
public:
    explicit OpenedArchive(std::shared_ptr<Archive> archive) : archive_(std::move(archive)) {}

    const std::string* FindAsset(std::string_view name) const override {
        const std::string small = ToLower(name);
        // Tried unchanged first, because a name can contain a dot that belongs to it, as in
        // "board.v2".
        const std::string* const exact = Find(small);
        return exact ? exact : Find(WithoutExtension(small));
    }

    std::vector<std::string> FindAssets(std::string_view folder) const override {
        const std::string small = ToLower(folder);
        std::vector<std::string> paths;
        // Compares characters, not folders: "views" also matches "views2/a", while "views/"
        // doesn't.
        for (const AssetNames::Asset& asset : Assets())
            if (asset.name.starts_with(small)) paths.push_back(asset.path);
        return paths;
    }

private:
    // Expects lower case. A full match wins over a match at the end.
    const std::string* Find(std::string_view small) const {
        const auto& all = Assets();
        auto found = std::ranges::find(all, small, &AssetNames::Asset::name);
        if (found == all.end())
            found = std::ranges::find_if(all, [small](const AssetNames::Asset& asset) {
                // The slash makes "board" match "views/board" but not "views/keyboard". A name of
                // equal length would have matched above, so there is always a character before the
                // ending.
                return asset.name.ends_with(small) &&
                       asset.name[asset.name.size() - small.size() - 1] == '/';
            });
        return found == all.end() ? nullptr : &found->path;
    }

    const std::vector<AssetNames::Asset>& Assets() const {
        // The list is kept with the archive, not with this object.
        auto& all = archive_->Part<AssetNames>().all;
        if (all.empty())
            for (const auto& [file, content] : archive_->AllFiles()) {
                const std::string_view name = WithoutExtension(file);
                // The search name is in lower case, but the path keeps the case of the file, as
                // templates are looked up by it.
                all.push_back({ToLower(name), archive_->Name() + "/" + std::string(name)});
            }
        return all;
    }

    const std::shared_ptr<Archive> archive_;
};
}  // namespace

std::expected<std::shared_ptr<IAssetBundle>, std::string> OpenArchive(const std::string& filePath) {
    auto archive = Archive::Open(filePath);
    if (!archive) return std::unexpected(std::move(archive.error()));
    return std::make_shared<OpenedArchive>(std::move(*archive));
}

const std::string_view* AssetLoader::FindText(std::string_view path, std::string_view ending) {
    const Archive* const archive = Archive::FromPath(path);
    return archive ? archive->Find(std::string(path) + std::string(ending)) : nullptr;
}

Node& AssetLoader::GetNode(const IAssetBundle& bundle, std::string_view subPathWithExtension,
                           const PrefabModifier& prefabModifierCallback) {
    // Keeps just the file's name: "Views/Board.prefab" becomes "Board". Without a slash, rfind
    // gives npos, and adding 1 wraps to 0, so the whole text is kept.
    std::string_view name = subPathWithExtension.substr(subPathWithExtension.rfind('/') + 1);
    name = name.substr(0, name.rfind('.'));
    const std::string* const path = bundle.FindAsset(name);
    Node* const node = path ? Templates::Current().FindOriginal(*path) : nullptr;
    if (!node)
        throw std::runtime_error("Null object loaded from asset bundle : " + std::string(name));
    // Changes the original itself, not a copy of it.
    if (prefabModifierCallback) prefabModifierCallback(*node);
    return *node;
}
