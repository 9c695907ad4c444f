/*
 * Opens archives of assets for groups, which keep them open. A guid names the archive and the
 * asset in it; the group takes the archive's name from it and asks the downloader, which hands out
 * the same open archive to all groups that need it. Entries can change whenever a routine yields,
 * so the group's routines look them up again by guid afterwards.
 */
#include "AssetBundleGroups.h"

#include "cloud/content/IDownloadRequestFactory.h"
#include "foundation/log/log.h"

#include <algorithm>

// "Fuse/PlayButton" is in the archive "Fuse".
static std::string ArchiveOf(const std::string& guid) { return guid.substr(0, guid.find('/')); }
// Without a slash, find gives npos, and npos + 1 wraps to 0, so "Fuse" yields "Fuse" here and in
// ArchiveOf. "Fuse/PlayButton" yields "PlayButton".
static std::string_view NameInArchive(std::string_view guid) {
    return guid.substr(guid.find('/') + 1);
}

// ---------------------------------------------------------------- opening
bool AssetBundleGroupDownloader::IsLocalAvailable(const std::string& guid) const {
    return existenceQuerier_.DoesAssetBundleExist({guid}) &&
           existenceQuerier_.IsAssetBundleCached({guid});
}

Routine AssetBundleGroupDownloader::DownloadBundle(
    std::string guid, EnumeratorResult<std::shared_ptr<IAssetBundle>> result) {
    while (openingArchives_.contains(guid)) co_yield NextStep;
    // Succeeds while anyone still holds the archive. If this request waited for an opening that
    // failed, it finds null here and tries again itself.
    result.value = openArchives_[guid].lock();
    if (result.value || !existenceQuerier_.DoesAssetBundleExist({guid})) co_return;
    // No yield may come between the wait above and this mark, or two requests could open the same
    // archive.
    openingArchives_.insert(guid);
    // Clears the mark after a failure, too; otherwise, requests waiting above would never go on.
    co_yield OnExit([this, guid] { openingArchives_.erase(guid); });
    EnumeratorResult<DownloadResult> download;
    co_yield downloadRequestFactory_.CreateRequest({guid})->Download(download, {});
    if (!download.value.Success()) co_return;
    openArchives_[guid] = result.value = download.value.assetBundle;
}

// ---------------------------------------------------------------- one group
auto AssetBundleGroup::Find(const std::string& guid) -> Entry* {
    const auto found = std::ranges::find(entries_, guid, &Entry::guid);
    return found == entries_.end() ? nullptr : &*found;
}

void AssetBundleGroup::AddBundle(const std::string& guid) {
    // Adding a guid again keeps the entry and the archive it may hold.
    if (!Find(guid)) entries_.push_back({guid, nullptr});
}

bool AssetBundleGroup::IsAllAvailable() const {
    // An empty group counts as available.
    return std::ranges::all_of(entries_, [this](const Entry& entry) {
        return entry.bundle || downloader_.IsLocalAvailable(ArchiveOf(entry.guid));
    });
}

std::shared_ptr<IAssetBundle> AssetBundleGroup::TryGetBundleFromGuid(
    const std::string& guid) const {
    const auto found = std::ranges::find(entries_, guid, &Entry::guid);
    return found == entries_.end() ? nullptr : found->bundle;
}

// Drops the archive if the group was unloaded in the meantime.
Routine AssetBundleGroup::DownloadArchive(std::string guid) {
    EnumeratorResult<std::shared_ptr<IAssetBundle>> bundle;
    co_yield downloader_.DownloadBundle(ArchiveOf(guid), bundle);
    if (Entry* const entry = Find(guid)) entry->bundle = bundle.value;
}

Routine AssetBundleGroup::DownloadAll(EnumeratorResult<bool> succeeded) {
    // A copy, as entries_ may change while the archives are fetched.
    std::vector<std::string> missing;
    for (const Entry& entry : entries_)
        if (!entry.bundle) missing.push_back(entry.guid);
    succeeded.value = true;
    for (const std::string& guid : missing) {
        co_yield DownloadArchive(guid);
        // Also false if the group was unloaded during the download. The first failure ends the
        // loop.
        succeeded.value = TryGetBundleFromGuid(guid) != nullptr;
        if (!succeeded.value) co_return;
    }
}

Routine AssetBundleGroup::LoadAsset(std::string guid,
                                    std::function<void(const std::string& path)> found) {
    const Entry* const entry = Find(guid);
    if (!entry) co_return;
    if (!entry->bundle) co_yield DownloadArchive(guid);
    // The entry pointer may be dangling after the yield, so the bundle is looked up anew.
    const auto bundle = TryGetBundleFromGuid(guid);
    const std::string* const path = bundle ? bundle->FindAsset(NameInArchive(guid)) : nullptr;
    if (!path) co_return;
    try {
        found(*path);
    } catch (const TemplateError& error) {  // fetched content may be unreadable
        Log::Error(LogCategory{"Archives"}, "{0}", error.what());
    }
}

// ---------------------------------------------------------------- all groups
std::shared_ptr<IAssetBundleGroup> AssetBundleGroupRepository::Find(const std::string& id) const {
    const auto found = groups_.find(id);
    return found == groups_.end() ? nullptr : found->second;
}

void AssetBundleGroupRepository::Add(std::shared_ptr<IAssetBundleGroup> group) {
    // If the id is taken, emplace leaves the existing group in place.
    if (!groups_.emplace(group->Id(), group).second)
        throw std::runtime_error("group with id already exists in repository: " + group->Id());
}

void AssetBundleGroupRepository::RemoveAndUnload(const std::string& id) {
    // Takes the group out of the map before unloading it; an unknown id does nothing. Whoever
    // still holds the group is left with an empty one.
    const auto group = groups_.extract(id);
    if (group) group.mapped()->UnloadAllBundles();
}
