#pragma once
#include "IStoryPrefabsController.h"
#include "engine/node/component.h"
#include "story/actions/ActionLogic.h"

#include <map>

struct IAssetBundle;
struct IDownloadRequestFactory;
struct IExistenceQuerier;
struct ILocationSwitcher;

// Each object has an archive of its own, which stays open.
class AssetBundleStoryPrefabsLoader final : public IStoryPrefabsLoader {
public:
    AssetBundleStoryPrefabsLoader(IDownloadRequestFactory& downloadRequestFactory,
                                  const IExistenceQuerier& existenceQuerier)
        : downloadRequestFactory_(downloadRequestFactory), existenceQuerier_(existenceQuerier) {}
    Routine LoadStoryPrefab(std::string prefabId, EnumeratorResult<Node*> result) override;

private:
    Routine FetchBundle(std::string prefabId);

    IDownloadRequestFactory& downloadRequestFactory_;
    const IExistenceQuerier& existenceQuerier_;
    std::map<std::string, std::shared_ptr<IAssetBundle>> bundlePool_;
};

class StoryPrefabsLoaderFactory {
public:
    StoryPrefabsLoaderFactory(IDownloadRequestFactory& downloadRequestFactory,
                              const IExistenceQuerier& existenceQuerier)
        : downloadRequestFactory_(downloadRequestFactory), existenceQuerier_(existenceQuerier) {}
    std::unique_ptr<IStoryPrefabsLoader> Create() const {
        return std::make_unique<AssetBundleStoryPrefabsLoader>(downloadRequestFactory_,
                                                               existenceQuerier_);
    }

private:
    IDownloadRequestFactory& downloadRequestFactory_;
    const IExistenceQuerier& existenceQuerier_;
};

// Things are added to the place that is shown, and unloaded together with it.
class StoryPrefabsController final : public IStoryPrefabsController {
public:
    StoryPrefabsController(std::unique_ptr<IStoryPrefabsLoader> loader,
                           const ILocationSwitcher& locationSwitcher)
        : loader_(std::move(loader)), locationSwitcher_(locationSwitcher) {}

    Routine PlaceStoryPrefab(std::string prefabId, Vector3 position, Quaternion rotation) override;
    void MoveStoryPrefab(const std::string& prefabId, Vector3 position,
                         const Quaternion& rotation) override;
    void RemoveStoryPrefab(const std::string& prefabId) override;
    void RemoveAllStoryPrefabs() override;
    std::vector<std::pair<std::string, Node*>> IterateStoryPrefabs() const override;

private:
    Node* Find(const std::string& prefabId) const;

    const std::unique_ptr<IStoryPrefabsLoader> loader_;
    const ILocationSwitcher& locationSwitcher_;
    std::map<std::string, Ref<Node>> loadedPrefabs_;
};

struct PrefabActionsSystem {
    PrefabActionsSystem(IDownloadRequestFactory& downloadRequestFactory,
                        IExistenceQuerier& existenceQuerier, ILocationSwitcher& locationSwitcher)
        : controller(StoryPrefabsLoaderFactory(downloadRequestFactory, existenceQuerier).Create(),
                     locationSwitcher) {}
    StoryPrefabsController controller;
};

// The folders with the sources of the things that scenes add. The game itself doesn't use the list.
struct StoryPrefabsFolderPaths {
    static constexpr const char* path = "StoryPrefabsFolderPaths";
    const std::vector<std::string>& FolderPathsToIterate() const { return folderPathsToIterate_; }
    void Members(MemberList& m) { m("folderPathsToIterate", folderPathsToIterate_); }

private:
    std::vector<std::string> folderPathsToIterate_;
};

// ---------------------------------------------------------------- the record of scenes
struct PlaceStoryPrefabActionData : ActionData,
                                    ISerializablePositionalAction,
                                    ISerializableRotationalAction {
    std::string PrefabId;
    void Members(MemberList& m) override;
};

class PlaceStoryPrefabAction final : public ActionLogic<PlaceStoryPrefabActionData> {
public:
    explicit PlaceStoryPrefabAction(IStoryPrefabsController& controller)
        : controller_(controller) {}
    Routine Run(const PlaceStoryPrefabActionData& data, ActionRun&) override {
        return controller_.PlaceStoryPrefab(data.PrefabId, data.Position, data.Rotation);
    }

private:
    IStoryPrefabsController& controller_;
};
