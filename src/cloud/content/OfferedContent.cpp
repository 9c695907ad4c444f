#include "OfferedContent.h"

#include "AssetBundleDownloader.h"
#include "ContentRecords.h"
#include "UrlDatabases.h"
#include "foundation/collections/contains.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/files/file_system.h"
#include "foundation/log/log.h"
#include "foundation/records/json_serializer.h"

#include <filesystem>

static constexpr LogCategory manualAssetBundles{"ManualAssetBundles"};

OfferedContent::OfferedContent(IAssetBundleDownloader& downloader,
                               const AutomaticAssetBundlesParameters& service)
    : downloader_(downloader), service_(service) {
    if (!state_.Folder.empty()) watching_.Start(Watch());
}

std::string OfferedContent::GetUrl(const std::string& filename) const {
    const std::string file = state_.Folder + "/" + filename;
    if (state_.Folder.empty() || !FileSystem::FileExists(file)) return service_.GetUrl(filename);
    return std::string(LocalUrlGetter::scheme) + file;
}

// ---------------------------------------------------------------- offers
std::string OfferedContent::Offer(const std::string& folder) {
    std::error_code none;
    PersistableState before = state_;
    state_.Folder = std::filesystem::absolute(folder, none) / "served";
    state_.RefusedFilenames.clear();
    const std::string problem = ReadList();
    if (!problem.empty()) {
        state_ = std::move(before);
        return Format("\"{0}\" has no manifest: {1}", folder, problem);
    }
    fetching_.Terminate();
    CheckForDownloads();
    watching_.Start(Watch());
    return "";
}

std::string OfferedContent::ReadList() {
    const std::string file = state_.Folder + "/Announced.json";
    listWritten_ = FileSystem::GetLastWriteTime(file).value_or(DateTime());
    const auto text = FileSystem::ReadAllText(file);
    if (!text) return text.error();
    const auto announced = JsonSerializer::Decode<AnnouncedArchives>(*text, JsonSerializer::Strict);
    if (!announced) return announced.error();
    if (!announced->contains(AutogenerationConstants::BUNDLE_ID)) return "its list has none";
    for (const auto& [id, filename] : *announced)
        if (!IsPlainFileName(filename)) return Format("\"{0}\" is no file name", filename);

    state_.AvailableAssetBundles.clear();
    for (const auto& [id, filename] : *announced)
        if (!Contains(state_.RefusedFilenames, filename))
            state_.AvailableAssetBundles[id] = {.url = GetUrl(filename), .filename = filename};
    storage_.Save(state_);
    return "";
}

// Somebody may pack new content while the game runs.
bool OfferedContent::ReadChangedList() {
    if (state_.Folder.empty()) return false;
    const auto written = FileSystem::GetLastWriteTime(state_.Folder + "/Announced.json");
    if (!written || *written == listWritten_) return false;  // if it has gone, the rest stays
    if (const std::string problem = ReadList(); !problem.empty())
        Log::Warning(manualAssetBundles, "What was offered can't be read: {0}", problem);
    return true;
}

Routine OfferedContent::Watch() {
    for (;;) {
        co_yield FiberHelper::WaitForRealtime(1);
        if (!IsFetching() && ReadChangedList()) CheckForDownloads();
    }
}

void OfferedContent::Forget() {
    fetching_.Terminate();
    watching_.Terminate();
    state_ = {};
    storage_.Save(state_);
}

void OfferedContent::Refuse(const std::string& assetBundleId) {
    if (const auto info = GetCachedAssetBundleInfo(assetBundleId))
        state_.RefusedFilenames.push_back(info->filename);
    state_.AvailableAssetBundles.erase(assetBundleId);
    state_.ReadyAssetBundles.erase(assetBundleId);
    storage_.Save(state_);
}

// ---------------------------------------------------------------- what is here
std::optional<AssetBundleInfo> OfferedContent::GetCachedAssetBundleInfo(
    const std::string& assetBundleId) const {
    for (const Infos* const infos : {&state_.AvailableAssetBundles, &state_.ReadyAssetBundles}) {
        const auto info = infos->find(assetBundleId);
        if (info != infos->end() && downloader_.IsAssetBundleCached(info->second.url))
            return info->second;
    }
    return {};
}

std::optional<ManualAssetBundle> OfferedContent::GetAssetBundle(const std::string& assetBundleId) {
    const auto info = GetCachedAssetBundleInfo(assetBundleId);
    if (!info) return {};
    return ManualAssetBundle{downloader_.LoadAssetBundle(info->url, assetBundleId).assetBundle,
                             *info};
}

// ---------------------------------------------------------------- fetching
void OfferedContent::RegisterForAutomaticDownload(
    std::string assetBundleId, std::function<void(const std::string&)> onBundleReady) {
    onBundleReady_[std::move(assetBundleId)] = std::move(onBundleReady);
    CheckForDownloads();
}

bool OfferedContent::IsReady(const std::string& assetBundleId) const {
    const auto available = state_.AvailableAssetBundles.find(assetBundleId);
    if (available == state_.AvailableAssetBundles.end()) return true;
    const auto ready = state_.ReadyAssetBundles.find(assetBundleId);
    return ready != state_.ReadyAssetBundles.end() &&
           ready->second.filename == available->second.filename &&
           downloader_.IsAssetBundleCached(available->second.url);
}

void OfferedContent::CheckForDownloads() {
    if (IsFetching()) return;
    ReadChangedList();
    for (const auto& [id, info] : state_.AvailableAssetBundles)
        if (onBundleReady_.contains(id) && !IsReady(id)) return fetching_.Start(FetchAll());
}

Routine OfferedContent::FetchAll() {
    co_yield NextStep;  // modules that are being built may register more
    for (const auto& [id, info] : Infos(state_.AvailableAssetBundles))
        if (onBundleReady_.contains(id) && !IsReady(id)) co_yield Fetch(id);
}

Routine OfferedContent::Fetch(std::string assetBundleId) {
    const AssetBundleInfo info = state_.AvailableAssetBundles[assetBundleId];
    const EnumeratorResult<DownloadResult> result;
    co_yield downloader_.DownloadAssetBundle(info.url, assetBundleId, result, {});
    if (!result.value.Success()) {
        Log::Warning(manualAssetBundles, "{0}", result.value.error);
        co_return;
    }
    state_.ReadyAssetBundles[assetBundleId] = info;
    storage_.Save(state_);
    onBundleReady_[assetBundleId](assetBundleId);
}
