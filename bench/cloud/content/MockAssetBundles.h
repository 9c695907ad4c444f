// Has no downloads, so that the shipped content is used.
#pragma once
#include "cloud/content/IManualAssetBundlesHandler.h"

// Answers both lookups with an empty optional and ignores registrations and checks, so a
// registered callback is never called and callers must manage without a bundle.
struct MockAssetBundles final : IManualAssetBundlesHandler {
    std::optional<ManualAssetBundle> GetAssetBundle(const std::string&) override { return {}; }
    std::optional<AssetBundleInfo> GetCachedAssetBundleInfo(const std::string&) const override {
        return {};
    }
    void RegisterForAutomaticDownload(std::string,
                                      std::function<void(const std::string&)>) override {}
    void CheckForDownloads() override {}
};
