// The result of a download: an archive or an error.
#pragma once
#include <memory>
#include <string>

struct IAssetBundle;

struct DownloadResult {
    std::shared_ptr<IAssetBundle> assetBundle;
    std::string error;

    bool Success() const { return error.empty() && assetBundle; }
};
