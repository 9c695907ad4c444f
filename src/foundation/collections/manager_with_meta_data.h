// Finds the metadata of items by name. The assets are in one folder, each named after its item.
#pragma once
#include "foundation/log/log.h"
#include "foundation/text/strings.h"

#include <algorithm>
#include <functional>
#include <memory>

template <class TItemType, class TMetaData> class ManagerWithMetaData {
public:
    struct Asset {
        std::string name;
        std::shared_ptr<TMetaData> data;
    };

    using Load = std::function<std::vector<Asset>(std::string_view resourceFolder)>;

    // Loads all assets at once. If two have the same name, the later one wins.
    ManagerWithMetaData(std::string assetFolder, const Load& load)
        : folder_(std::move(assetFolder)) {
        for (Asset& asset : load(PathInResources(folder_)))
            if (Asset* const known = Find(asset.name))
                *known = std::move(asset);
            else
                assets_.push_back(std::move(asset));
    }

    int MetaDataCount() const { return int(assets_.size()); }

    // Null if there is no asset, which is logged, or if it isn't a T.
    template <class T = TMetaData> T* GetMetaData(const TItemType& item) {
        const std::string name = Format("{0}", item);
        if (const Asset* const asset = Find(name)) return dynamic_cast<T*>(asset->data.get());
        Log::Error(LogCategory{"Foundation"}, "No meta data asset found for '{0}' in folder '{1}'",
                   name, folder_);
        return nullptr;
    }

    template <class T = TMetaData> std::vector<T*> GetAllMetaDataOf() const {
        std::vector<T*> all;
        for (const Asset& asset : assets_)
            if (T* const data = dynamic_cast<T*>(asset.data.get())) all.push_back(data);
        return all;
    }

private:
    Asset* Find(std::string_view name) {
        const auto found = std::ranges::find(assets_, name, &Asset::name);
        return found == assets_.end() ? nullptr : &*found;
    }

    std::string folder_;
    std::vector<Asset> assets_;
};
