// Archives that are needed together, such as those of a level with a video. They are loaded and
// unloaded together. An archive that several groups need is opened once.
#pragma once
#include "engine/assets/asset_loader.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

struct IAssetBundleGroup {
    virtual ~IAssetBundleGroup() = default;
    virtual const std::string& Id() const = 0;
    // The guid names both the archive and the asset in it. If the archive has several assets, add
    // the asset's own name: "Fuse/PlayButton".
    virtual void AddBundle(const std::string& guid) = 0;
    virtual bool IsAllAvailable() const = 0;  // nothing has to be fetched
    virtual std::shared_ptr<IAssetBundle> TryGetBundleFromGuid(const std::string& guid) const = 0;
    // Stops at the first archive that can't be loaded. The next call loads only what is missing.
    virtual Routine DownloadAll(EnumeratorResult<bool> succeeded) = 0;
    virtual void UnloadAllBundles() = 0;  // anything already shown stays

    // The result is a record, or a component of a template's original. It lives as long as the
    // archive.
    template <class T> Routine LoadAsset(std::string guid, EnumeratorResult<const T*> result) {
        return LoadAsset(std::move(guid), [result](const std::string& path) mutable {
            if constexpr (MemberTypes::Record<T> && !std::is_base_of_v<Component, T>)
                result.value = Templates::Current().FindData<T>(path);
            else if (const Node* const original = Templates::Current().FindOriginal(path))
                result.value = original->Find<T>();
        });
    }

    // The result is the original, or null. It lives as long as the archive.
    Routine LoadTemplate(std::string guid, EnumeratorResult<Node*> result) {
        return LoadAsset(std::move(guid), [result](const std::string& path) mutable {
            result.value = Templates::Current().FindOriginal(path);
        });
    }

private:
    virtual Routine LoadAsset(std::string guid,
                              std::function<void(const std::string& path)> found) = 0;
};

struct IAssetBundleGroupFactory {
    virtual ~IAssetBundleGroupFactory() = default;
    virtual std::shared_ptr<IAssetBundleGroup> Create(std::string id) = 0;
};

struct IAssetBundleGroupRepository {
    virtual ~IAssetBundleGroupRepository() = default;
    virtual std::shared_ptr<IAssetBundleGroup> Find(const std::string& id) const = 0;  // or null
    virtual void Add(std::shared_ptr<IAssetBundleGroup> group) = 0;  // throws if the id is taken
    virtual void RemoveAndUnload(const std::string& id) = 0;
    bool HasGroup(const std::string& id) const { return Find(id) != nullptr; }
};
