#include "ManualAssetBundles.h"

#include "cloud/downloads/AssetBundleDownloader.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/log/log.h"

static constexpr LogCategory manualAssetBundles{"ManualAssetBundles"};

// ---------------------------------------------------------------- remembered versions
const AssetBundleInfo* RememberedAssetBundles::Find(const std::string& assetBundleId) const {
    const auto found = state_.bundles.find(assetBundleId);
    return found == state_.bundles.end() ? nullptr : &found->second;
}

void RememberedAssetBundles::Store(const std::string& assetBundleId, const AssetBundleInfo& info) {
    state_.bundles[assetBundleId] = info;
    std::erase_if(state_.refused, [&](const auto& one) { return one.second == assetBundleId; });
    storage_.Save(state_);
}

void RememberedAssetBundles::Clear(const std::string& assetBundleId) {
    state_.bundles.erase(assetBundleId);
    storage_.Save(state_);
}

void RememberedAssetBundles::ClearAll() {
    if (state_.bundles.empty() && state_.refused.empty()) return;
    state_ = {};
    storage_.Save(state_);
}

void RememberedAssetBundles::Reject(const std::string& assetBundleId, const std::string& url) {
    state_.refused[url] = assetBundleId;
    Clear(assetBundleId);
}

// ---------------------------------------------------------------- current versions
ManualAssetBundlesHandler::ManualAssetBundlesHandler(AvailableAssetBundleHandler& available,
                                                     IAssetBundleDownloader& downloader)
    : availableBundles_(available),
      downloader_(downloader),
      updated_(available.AvailableAssetBundlesUpdated.Connect(
          [this](const AssetBundleInfos&) { CheckForDownloads(); })) {
    if (available.AvailableAssetBundles().empty()) knownBundles_.ClearAll();
}

bool ManualAssetBundlesHandler::IsUsable(const AssetBundleInfo& info) const {
    return downloader_.IsAssetBundleCached(info.url) && !knownBundles_.IsRejected(info.url);
}

std::optional<AssetBundleInfo> ManualAssetBundlesHandler::GetCachedAssetBundleInfo(
    const std::string& assetBundleId) const {
    const auto listed = availableBundles_.AvailableAssetBundles().find(assetBundleId);
    if (listed == availableBundles_.AvailableAssetBundles().end()) return {};
    if (IsUsable(listed->second)) return listed->second;
    const AssetBundleInfo* const last = knownBundles_.Find(assetBundleId);
    if (last && IsUsable(*last)) return *last;
    return {};
}

std::optional<ManualAssetBundle> ManualAssetBundlesHandler::GetAssetBundle(
    const std::string& assetBundleId) {
    const auto info = GetCachedAssetBundleInfo(assetBundleId);
    if (!info) return {};
    return ManualAssetBundle{downloader_.LoadAssetBundle(info->url, assetBundleId).assetBundle,
                             *info};
}

void ManualAssetBundlesHandler::Reject(const std::string& assetBundleId) {
    if (const auto info = GetCachedAssetBundleInfo(assetBundleId))
        knownBundles_.Reject(assetBundleId, info->url);
}

// ---------------------------------------------------------------- fetching
void ManualAssetBundlesHandler::CheckForDownloads() {
    RemoveUnlisted();
    for (const auto& [id, info] : AssetBundleInfos(availableBundles_.AvailableAssetBundles())) {
        if (!onBundleReady_.contains(id) || info.url.empty() || knownBundles_.IsRejected(info.url))
            continue;
        if (downloader_.IsAssetBundleCached(info.url)) {
            const AssetBundleInfo* const known = knownBundles_.Find(id);
            if (!known || known->url != info.url) ReportReadyBundle(id, info);
        } else if (downloadingUrls_.insert(info.url).second) {
            FiberCtrl::Pool().Run(Download(id, info));
        }
    }
}

// Forgets archives that are no longer listed, and notifies their owners.
void ManualAssetBundlesHandler::RemoveUnlisted() {
    for (const auto& [id, info] : AssetBundleInfos(knownBundles_.All())) {
        if (availableBundles_.AvailableAssetBundles().contains(id)) continue;
        knownBundles_.Clear(id);
        NotifyOwner(id);
    }
}

void ManualAssetBundlesHandler::NotifyOwner(const std::string& assetBundleId) const {
    const auto owner = onBundleReady_.find(assetBundleId);
    if (owner != onBundleReady_.end()) owner->second(assetBundleId);
}

void ManualAssetBundlesHandler::ReportReadyBundle(const std::string& assetBundleId,
                                                  const AssetBundleInfo& info) {
    knownBundles_.Store(assetBundleId, info);
    NotifyOwner(assetBundleId);
}

Routine ManualAssetBundlesHandler::Download(std::string assetBundleId, AssetBundleInfo info) {
    co_yield OnExit([this, url = info.url] { downloadingUrls_.erase(url); });
    const EnumeratorResult<bool> success;
    co_yield downloader_.DownloadAssetBundleIntoCache(info.url, assetBundleId, success);
    if (success)
        ReportReadyBundle(assetBundleId, info);
    else
        Log::Warning(manualAssetBundles, "The archive {0} couldn't be fetched", info.filename);
}
