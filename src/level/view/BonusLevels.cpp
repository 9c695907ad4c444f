/*
 * Downloads and opens the bundle of templates for bonus levels, and creates their content from it.
 * The loader has a fiber for each of the two stages. GetAssetsDatabase never waits and can be
 * called repeatedly, while LoadAssetsDatabase waits for both stages. The content factory takes the
 * list at once if it is loaded and otherwise waits, and an empty result tells its caller that
 * there is no content.
 */
#include "BonusLevels.h"

#include "engine/node/node_tree.h"
#include "engine/node/templates.h"

// Without an entry in the database, uses a default bundle, so the loader can still be constructed.
static LevelPlayingContextAssetsBundle ReadBundle() {
    const auto* const bundle = Templates::Current().FindData<LevelPlayingContextAssetsBundle>(
        BonusLevelsAssetLoader::PATH_TO_DATABASE_BUNDLE);
    return bundle ? *bundle : LevelPlayingContextAssetsBundle();
}

BonusLevelsAssetLoader::BonusLevelsAssetLoader(ILevelPlayingContextAssetsLoader& assetsLoader)
    : assetsLoader_(assetsLoader), bundle_(ReadBundle()) {}

void BonusLevelsAssetLoader::StartDownload() {
    if (!IsReadyToBeLoaded()) downloadFiber_.Start(assetsLoader_.StartDownload(bundle_, {}));
}

// Each call starts one stage at most. For example, the first call starts the download and returns
// null, one after the download starts to open the bundle and returns null, and one after that
// returns the list.
const LevelPlayingContextPrefabs* BonusLevelsAssetLoader::GetAssetsDatabase() {
    const bool isIdle = loadFiber_.IsTerminated() && downloadFiber_.IsTerminated();
    if (!IsReadyToBeLoaded())
        StartDownload();
    else if (!IsReady() && isIdle)
        loadFiber_.Start(assetsLoader_.LoadAndCacheBundle(bundle_, {}));
    else
        return assetsLoader_.Load(bundle_);
    return nullptr;
}

Routine BonusLevelsAssetLoader::LoadAssetsDatabase(
    EnumeratorResult<const LevelPlayingContextPrefabs*> result) {
    // If a download is already running, waits for that one instead of starting another.
    if (downloadFiber_.IsTerminated()) StartDownload();
    while (!downloadFiber_.IsTerminated()) co_yield NextStep;
    EnumeratorResult<bool> succeeded;
    succeeded.value = IsReady();
    // The routine gets its own EnumeratorResult by value, yet the outcome is read from this one
    // afterwards. This relies on copies sharing their value.
    if (!succeeded) co_yield assetsLoader_.LoadAndCacheBundle(bundle_, succeeded);
    result.value = succeeded ? assetsLoader_.Load(bundle_) : nullptr;
}

Routine BonusLevelsGameViewContentFactory::WaitForContentToBeLoaded(
    LevelPlayingContext, EnumeratorResult<bool> loadSucceded) {
    loadSucceded.value = assetsLoader_.IsReady();
    if (loadSucceded) co_return;
    EnumeratorResult<const LevelPlayingContextPrefabs*> database;
    co_yield assetsLoader_.LoadAssetsDatabase(database);
    loadSucceded.value = database.value != nullptr;
}

// Creates either kind of content. The scene owns the copy, and the result only refers to the part
// of type T in it. Without a list or a copy, the result stays as it was, and
// GameViewContentFactories then turns to the content of main levels.
template <class T>
Routine BonusLevelsGameViewContentFactory::Create(LevelPlayingContext context,
                                                  EnumeratorResult<Ref<T>> result) {
    EnumeratorResult<const LevelPlayingContextPrefabs*> database;
    if (assetsLoader_.IsReady())
        database.value = assetsLoader_.GetAssetsDatabase();
    else
        co_yield assetsLoader_.LoadAssetsDatabase(database);
    auto copy =
        database.value ? database.value->template CreateInstanceAs<T>(context, true) : nullptr;
    if (copy)
        result.value =
            NodeTree::Current().PersistentScene().Add(std::move(copy)).template Find<T>();
}

// The template's body is only in this file, so each type that the header uses it with needs an
// instantiation here.
template Routine BonusLevelsGameViewContentFactory::Create(
    LevelPlayingContext context, EnumeratorResult<Ref<IGameViewContent>> result);
template Routine BonusLevelsGameViewContentFactory::Create(
    LevelPlayingContext context, EnumeratorResult<Ref<IGameViewBackgroundContent>> result);
