// Archives that the service lists by name, such as level databases and the manifest.
#pragma once
#include "foundation/records/members.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>

struct IAssetBundle;

struct AssetBundleInfo {
    std::string url, filename, updatedAt, externalId;

    void Members(MemberList& m) {
        m("URL", url);
        m("Filename", filename);
        m("UpdatedAt", updatedAt);
        m("ExternalId", externalId);
    }
};

struct ManualAssetBundle {
    std::shared_ptr<IAssetBundle> vellumBundle;  // null if it couldn't be read
    AssetBundleInfo assetBundleInfo;
};

struct IManualAssetBundlesHandler {
    using OnReady = std::function<void(const std::string& assetBundleId)>;

    virtual ~IManualAssetBundlesHandler() = default;
    // Not set unless the service lists the archive, and a usable version of it is on this machine.
    virtual std::optional<ManualAssetBundle> GetAssetBundle(const std::string& assetBundleId) = 0;
    virtual std::optional<AssetBundleInfo> GetCachedAssetBundleInfo(
        const std::string& assetBundleId) const = 0;
    // onBundleReady is called for each new version, and when the service no longer lists the
    // archive. A second registration replaces the first one.
    virtual void RegisterForAutomaticDownload(std::string assetBundleId, OnReady onBundleReady) = 0;
    virtual void CheckForDownloads() = 0;
    // Call this if the current version can't be used. GetAssetBundle then returns nothing until
    // another version has been fetched.
    virtual void Reject(const std::string& /*assetBundleId*/) {}
};
