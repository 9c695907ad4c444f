/*
 * Picks templates from a downloaded list by how well they match a context, and opens the archives
 * that hold such lists. For choosing, an entry counts only if its template can be found and has
 * the required component. For loading, StartDownload puts an open archive into loaded_, and the
 * plain Load then finds the list in it and remembers it. The coroutine Load does both steps, but
 * only for an archive that's already cached or open.
 */
#include "LevelPlayingContextAssets.h"

#include "cloud/content/IDownloadRequestFactory.h"
#include "engine/assets/asset_loader.h"
#include "engine/node/find_original.h"

#include <algorithm>

// ---------------------------------------------------------------- choosing
namespace {
LevelPlayingContextMatch MatchOf(const LevelPlayingContextPrefab& entry,
                                 const LevelPlayingContext& context) {
    return entry.Context().GetMatchResult(context);
}

const Node* OriginalOf(const LevelPlayingContextPrefab& entry) {
    return FindOriginal(entry.prefab);
}
}  // namespace

// Takes the best match so far and replaces it only with a strictly better one. With partial
// matches allowed and the entries partial, full, full, it takes the first, moves to the second and
// skips the third. An entry without any match is never taken, since the search starts at None.
std::unique_ptr<Node> LevelPlayingContextPrefabs::CreateBest(const LevelPlayingContext& context,
                                                             bool partial,
                                                             IsSupported isSupported) const {
    const Node* best = nullptr;
    auto bestMatch = LevelPlayingContextMatch::None;
    for (const LevelPlayingContextPrefab& entry : assets_) {
        const LevelPlayingContextMatch match = MatchOf(entry, context);
        if (match <= bestMatch || (!partial && match != LevelPlayingContextMatch::Full)) continue;
        const Node* const original = OriginalOf(entry);
        // bestMatch isn't raised for a template that can't be used, so a weaker entry further down
        // can still be chosen.
        if (!original || !isSupported(*original)) continue;
        best = original;
        bestMatch = match;
    }
    // The original stays untouched in the templates, and the caller owns the copy.
    return best ? best->Copy() : nullptr;
}

// The index counts the fitting entries in list order, not the positions in assets_. With three of
// them, index 1 gives the second, 5 is clamped to 2 and -1 to 0.
std::unique_ptr<Node> LevelPlayingContextPrefabs::CreateFromIndex(
    int index, const LevelPlayingContext& context, LevelPlayingContextMatch minimum,
    IsSupported isSupported) const {
    std::vector<const Node*> fitting;
    for (const LevelPlayingContextPrefab& entry : assets_)
        if (MatchOf(entry, context) >= minimum)
            if (const Node* const original = OriginalOf(entry); original && isSupported(*original))
                fitting.push_back(original);
    // Must come before the clamp, whose upper bound would be -1 for an empty list, below its lower
    // bound of 0.
    if (fitting.empty()) return nullptr;
    return fitting[std::size_t(std::clamp(index, 0, int(fitting.size()) - 1))]->Copy();
}

// Uses the same conditions as CreateBest with partial matches allowed, but doesn't create a node.
// None means that no usable entry matches.
LevelPlayingContextMatch LevelPlayingContextPrefabs::BestMatch(const LevelPlayingContext& context,
                                                               IsSupported isSupported) const {
    auto best = LevelPlayingContextMatch::None;
    for (const LevelPlayingContextPrefab& entry : assets_)
        if (const auto match = MatchOf(entry, context); match > best)
            if (const Node* const original = OriginalOf(entry); original && isSupported(*original))
                best = match;
    return best;
}

// Compares contexts only and doesn't look at the templates. The count can therefore be higher than
// the number of entries that CreateFromIndex chooses from.
int LevelPlayingContextPrefabs::GetMatchCount(const LevelPlayingContext& context,
                                              LevelPlayingContextMatch minimumRequiredMatch) const {
    return int(std::ranges::count_if(assets_, [&](const LevelPlayingContextPrefab& entry) {
        return MatchOf(entry, context) >= minimumRequiredMatch;
    }));
}

// ---------------------------------------------------------------- loading
bool LevelPlayingContextAssetsLoader::IsReadyToBeLoaded(const Bundle& bundle) const {
    // An open archive is ready without asking the querier. Any other has to be both known and
    // cached.
    return loaded_.contains(bundle.bundleId) ||
           (existenceQuerier_.DoesAssetBundleExist({bundle.bundleId}) &&
            existenceQuerier_.IsAssetBundleCached({bundle.bundleId}));
}

bool LevelPlayingContextAssetsLoader::IsLoaded(const Bundle& bundle) const {
    const auto found = loaded_.find(bundle.bundleId);
    // An archive that is open but whose list hasn't been found yet doesn't count as loaded.
    return found != loaded_.end() && found->second.assets;
}

const LevelPlayingContextPrefabs* LevelPlayingContextAssetsLoader::Load(const Bundle& bundle) {
    const auto found = loaded_.find(bundle.bundleId);
    if (found == loaded_.end()) return nullptr;
    // Binds by reference, so the assignment below is kept in loaded_ and later calls skip the
    // search. If the list isn't found, it stays null and the next call searches again.
    auto& [archive, assets] = found->second;
    if (const auto* const path = assets ? nullptr : archive->FindAsset(bundle.referenceGuid))
        assets = Templates::Current().FindData<LevelPlayingContextPrefabs>(*path);
    return assets;
}

Routine LevelPlayingContextAssetsLoader::Load(
    Bundle bundle, EnumeratorResult<const LevelPlayingContextPrefabs*> loaded) {
    EnumeratorResult<bool> isOpen;
    // isOpen needn't be checked, because Load returns null for an archive that didn't get into
    // loaded_.
    co_yield LoadAndCacheBundle(bundle, isOpen);
    loaded.value = Load(bundle);
}

// Doesn't fetch an archive that isn't cached: `succeeded` is then false. A cached one is opened
// through StartDownload, which also puts it into loaded_.
Routine LevelPlayingContextAssetsLoader::LoadAndCacheBundle(Bundle bundle,
                                                            EnumeratorResult<bool> succeeded) {
    succeeded.value = loaded_.contains(bundle.bundleId);
    if (!succeeded.value && IsReadyToBeLoaded(bundle)) co_yield StartDownload(bundle, succeeded);
}

Routine LevelPlayingContextAssetsLoader::StartDownload(Bundle bundle,
                                                       EnumeratorResult<bool> succeeded) {
    // Set first, so that the early exit for an unknown archive reports a failure.
    succeeded.value = false;
    if (!existenceQuerier_.DoesAssetBundleExist({bundle.bundleId})) co_return;
    EnumeratorResult<DownloadResult> result;
    co_yield downloadRequestFactory_.CreateRequest({bundle.bundleId})->Download(result, {});
    succeeded.value = result.value.Success();
    // If the archive is in the map by now, try_emplace keeps that entry, so a list that was
    // already handed out stays valid.
    if (succeeded) loaded_.try_emplace(bundle.bundleId, Loaded{result.value.assetBundle});
}
