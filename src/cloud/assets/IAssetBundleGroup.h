// Archives that one thing needs together, such as a level with a film: they come together and go
// together. What several groups need is opened once.
#pragma once
#include "engine/assets/asset_loader.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

struct IAssetBundleGroup {
    virtual ~IAssetBundleGroup() = default;
    virtual const std::string& Id() const = 0;
    // An archive is known by its guid, and so is the one thing that is looked for in it. Where it
    // holds more than one, the guid also says which: "Fuse/PlayButton".
    virtual void AddBundle(const std::string& guid) = 0;
    virtual bool IsAllAvailable() const = 0;  // nothing would have to be fetched
    virtual std::shared_ptr<IAssetBundle> TryGetBundleFromGuid(const std::string& guid) const = 0;
    // Ends with the first that can't be had. Another try fetches only what is missing.
    virtual Routine DownloadAll(EnumeratorResult<bool> succeeded) = 0;
    virtual void UnloadAllBundles() = 0;  // what is shown out of them stays

    // A record, or a component of a template's original. It lives as long as the archive.
    template <class T> Routine LoadAsset(std::string guid, EnumeratorResult<const T*> result) {
        return LoadAsset(std::move(guid), [result](const std::string& path) mutable {
            if constexpr (MemberTypes::Record<T> && !std::is_base_of_v<Component, T>)
                result.value = Templates::Current().FindData<T>(path);
            else if (const Node* const original = Templates::Current().Original(path))
                result.value = original->Find<T>();
        });
    }

    // The original, or null. It lives as long as the archive.
    Routine LoadTemplate(std::string guid, EnumeratorResult<Node*> result) {
        return LoadAsset(std::move(guid), [result](const std::string& path) mutable {
            result.value = Templates::Current().Original(path);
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
    virtual void Add(std::shared_ptr<IAssetBundleGroup> group) = 0;  // throws for a known id
    virtual void RemoveAndUnload(const std::string& id) = 0;
    bool HasGroup(const std::string& id) const { return Find(id) != nullptr; }
};
