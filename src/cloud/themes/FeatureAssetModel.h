// Creates what a feature has in its archive, with a line for each view:
//
//   struct SeasonAssets : FeatureAssetModel {
//       using FeatureAssetModel::FeatureAssetModel;
//       SeasonView& CreateMainView() { return Create<SeasonView>("SeasonView"); }
//   };
#pragma once
#include "engine/assets/asset_loader.h"
#include "engine/node/node_tree.h"

class FeatureAssetModel {
public:
    using Opened = std::shared_ptr<IAssetBundle>;
    FeatureAssetModel(Opened archive, AssetLoader::PrefabModifier link)
        : archive_(std::move(archive)), linkPrefab_(std::move(link)) {}

protected:
    // Views aren't shown until they are pushed. Anything else needs a parent.
    template <class T>
    T& Create(std::string_view name, Node& parent = NodeTree::Current().PersistentScene()) const {
        return TypeQuery::FindImplementationOfTypeOnPrefab<T>(parent.Add(Copy(name)));
    }
    std::unique_ptr<Node> Copy(std::string_view name) const {  // not in the scene yet
        return AssetLoader::GetNode(*archive_, name, linkPrefab_).Copy();
    }
    const IAssetBundle& Archive() const { return *archive_; }

private:
    const Opened archive_;
    const AssetLoader::PrefabModifier linkPrefab_;
};
