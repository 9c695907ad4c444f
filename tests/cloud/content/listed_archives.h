// The game's side of the service's list of archives. The test decides what is listed.
#pragma once
#include "cloud/content/ContentSystems.h"
#include "cloud/requests/faked_service.h"
#include "cloud/sync/NoSynchronizer.h"
#include "foundation/fibers/fiber_ctrl.h"

class ListedArchives {
public:
    ListedArchives(FakedService& service, IAssetBundleDownloader& downloader)
        : system_(synchronizer_, service.requests, service.core.targetingParametersHandler,
                  downloader, service.device) {}

    ManualAssetBundlesHandler& Handler() { return system_.manualAssetBundlesHandler; }

    // Lists these addresses, by name, and waits until all registered archives have been fetched.
    void List(const std::map<std::string, std::string>& urls) {
        AssetBundlesGetResult list{.Version = ++version_, .AssetBundles = {{}}};
        for (const auto& [id, url] : urls)
            (*list.AssetBundles)[id] = {.URL = url, .Filename = url.substr(url.rfind('/') + 1)};
        system_.availableAssetBundleHandler.OnNewData(list);
        Wait();
    }
    void Check() {
        Handler().CheckForDownloads();
        Wait();
    }

private:
    void Wait() {
        while (Handler().IsDownloading()) FiberCtrl::Step();
    }

    NoSynchronizer synchronizer_;
    ManualAssetBundlesSystem system_;
    int version_ = 0;
};
