/*
 * Serves levels from archives, preferring a downloaded one to the one that ships with the game.
 * The listener holds back finished downloads until the databases may be replaced. The loader opens
 * and caches one archive for each database, and opens the shipped one beside a downloaded one as a
 * fallback. Databases and proxies ask for the current archive on each call instead of keeping it,
 * so a reload reaches them without new objects. Assets already loaded keep the archive they were
 * created from.
 */
#include "LevelDatabaseBundles.h"

#include "cloud/content/IManualAssetBundlesHandler.h"
#include "engine/assets/asset_loader.h"
#include "engine/files/roots.h"
#include "foundation/log/log.h"

namespace {
constexpr LogCategory levelDatabaseLog{"Levels"};
}

// ---------------------------------------------------------------- one archive
std::expected<std::shared_ptr<const LevelDatabaseBundle>, std::string> LevelDatabaseBundle::Open(
    std::shared_ptr<IAssetBundle> archive, std::string fileName) {
    static int openings = 0;
    const std::shared_ptr<LevelDatabaseBundle> opened(new LevelDatabaseBundle);
    const std::string* const path = archive ? archive->FindAsset("LevelDatabase") : nullptr;
    if (!path) return std::unexpected("it has no level database");
    try {
        opened->references_ = Templates::Current().FindData<LevelAssetReferencesDatabase>(*path);
    } catch (const TemplateError& error) {
        return std::unexpected(error.what());
    }
    // FindReplaced takes the last level of a list without checking, so an archive without levels
    // must not get past here.
    if (opened->references_->levels.levels.empty()) return std::unexpected("it has no levels");
    opened->archive_ = std::move(archive);
    opened->fileName_ = std::move(fileName);
    // Numbers start at 1 and never repeat during a run. Proxies use 0 for "no archive" and compare
    // numbers to notice a replacement.
    opened->number_ = ++openings;
    return opened;
}

std::expected<std::string, std::string> LevelDatabaseBundle::ReadLevel(
    const std::string& assetId) const {
    const std::string* const path = archive_->FindAsset(assetId);
    const std::string_view* const text = path ? AssetLoader::FindText(*path) : nullptr;
    if (text) return std::string(*text);
    return std::unexpected("there is no level " + assetId + " in its archive");
}

// ---------------------------------------------------------------- downloaded archives
LevelAssetDatabaseBundleListener::LevelAssetDatabaseBundleListener(
    ILevelAssetDatabasesSync& sync, IManualAssetBundlesHandler& assetBundles,
    AvailableLevelAssetDatabaseInfo& infos)
    : registered_(infos.DatabaseWithIdWasRegistered.Connect([&](const std::string& id) {
          // The entry can be used without a null check because Register stores it before it raises
          // the event.
          assetBundles.RegisterForAutomaticDownload(
              infos.GetDatabaseInfo(id)->dashboardName, [this, &infos](const std::string& name) {
                  // Only noted here. The archive in use stays until the next Sync.
                  if (const auto* const info = infos.GetDatabaseInfoFromDashboardName(name))
                      readyToSyncDatabaseIds_.push_back(info->databaseId);
              });
      })),
      sync_(sync.Sync.Connect([this] { RaiseDownloads(); })) {}

void LevelAssetDatabaseBundleListener::RaiseDownloads() {
    // Empties the list before raising anything, so a download noted by a handler doesn't disturb
    // this loop and waits for the next Sync.
    for (const std::string& id : std::exchange(readyToSyncDatabaseIds_, {}))
        DatabaseWasDownloadedWithId.Raise(id);
}

// ---------------------------------------------------------------- the archive in use
bool LevelDatabaseBundleLoader::HasBundle(const std::string& databaseId) {
    const LevelAssetDatabaseInfo* const info = infos_.GetDatabaseInfo(databaseId);
    // An embedded archive counts by its file name alone, without being opened. Otherwise GetBundle
    // has to find a usable download, which it then caches.
    return info && (info->HasEmbeddedBundle() || GetBundle(databaseId));
}

std::shared_ptr<const LevelDatabaseBundle> LevelDatabaseBundleLoader::GetBundle(
    const std::string& databaseId) {
    if (const auto known = cache_.find(databaseId); known != cache_.end()) return known->second;
    const LevelAssetDatabaseInfo* const info = infos_.GetDatabaseInfo(databaseId);
    if (!info) return nullptr;
    // A download that is missing or unusable gives null and leads to the shipped archive, whereas
    // a shipped archive that can't be opened throws.
    Bundle bundle = OpenDownloaded(*info);
    if (!bundle && info->HasEmbeddedBundle()) bundle = OpenEmbedded(*info);
    // Null isn't cached, so an archive that arrives later is found by the next call.
    if (bundle) cache_[databaseId] = bundle;
    return bundle;
}

LevelDatabaseBundleLoader::Bundle LevelDatabaseBundleLoader::OpenDownloaded(
    const LevelAssetDatabaseInfo& info) const {
    if (!assetBundles_.GetCachedAssetBundleInfo(info.dashboardName)) return nullptr;
    const auto fetched = assetBundles_.GetAssetBundle(info.dashboardName);
    if (!fetched || !fetched->vellumBundle) return nullptr;
    const std::string& fileName = fetched->assetBundleInfo.filename;
    auto opened = LevelDatabaseBundle::Open(fetched->vellumBundle, fileName);
    if (opened) return *opened;
    Log::Error(levelDatabaseLog, "The levels in {0} can't be used: {1}", fileName, opened.error());
    return nullptr;
}

LevelDatabaseBundleLoader::Bundle LevelDatabaseBundleLoader::OpenEmbedded(
    const LevelAssetDatabaseInfo& info) {
    const std::string path = fileRoots.content + "/shipped/Levels/" + info.embeddedBundleFileName;
    const auto archive = OpenArchive(path);
    if (!archive)
        throw std::runtime_error(Format("Cannot load embedded bundle '{0}' at {1}: {2}",
                                        info.databaseId, path, archive.error()));
    // The empty file name marks the archive as shipped; GetReplacedBundle tells the two kinds
    // apart by it.
    auto opened = LevelDatabaseBundle::Open(*archive, "");
    if (opened) return *opened;
    throw std::runtime_error(Format("Expected embedded bundle for database with id: {0}: {1}",
                                    info.databaseId, opened.error()));
}

std::shared_ptr<const LevelDatabaseBundle> LevelDatabaseBundleLoader::GetReplacedBundle(
    const std::string& databaseId) {
    const Bundle bundle = GetBundle(databaseId);
    // If the shipped archive is already the one in use, there is nothing to fall back to.
    if (!bundle || bundle->AssetBundleName().empty()) return nullptr;
    const LevelAssetDatabaseInfo& info = *infos_.GetDatabaseInfo(databaseId);
    Bundle& replaced = replacedBundles_[databaseId];
    // Opened on first need and then kept, also across ReloadBundle, which only clears cache_.
    // Stays null if none ships.
    if (!replaced && info.HasEmbeddedBundle()) replaced = OpenEmbedded(info);
    return replaced;
}

void LevelDatabaseBundleLoader::ReloadBundle(const std::string& databaseId) {
    cache_.erase(databaseId);
    // GetBundle fills the cache before the event is raised, so handlers already get the new
    // archive. If the download turns out to be unusable, the shipped archive is opened again and
    // the event is raised for it.
    if (GetBundle(databaseId)) ReceivedNewBundle.Raise(databaseId);
}

// ---------------------------------------------------------------- the database
namespace {
class ProxyOfBundle : public ILevelAssetProxy {
public:
    ProxyOfBundle(const LevelAssetDatabaseFromBundles& database, int index, std::string trackId)
        : database_(database), index_(index), trackId_(std::move(trackId)) {}

    int Index() const override { return index_; }
    const std::string& TrackId() const override { return trackId_; }
    int Revision() const override { return database_.GetRevision(); }
    void UnloadAsset() override { asset_.reset(); }

    std::shared_ptr<const ILevelAsset> LoadAsset() override {
        const LevelAssetReference* const reference = asset_ ? nullptr : Reference();
        // Covers two cases: the asset is already loaded, or there is no entry for this place and
        // asset_ is null.
        if (!reference) return asset_;
        const std::string& id = reference->assetId;
        // Stays empty if no archive was replaced; the asset then has no second source.
        LevelAsset::ReadDocument instead;
        if (const auto replaced = database_.ReplacedBundle())
            if (const auto* const other = FindReplaced(*replaced))
                instead = [replaced, id = other->assetId] { return replaced->ReadLevel(id); };
        // The name is the part after the last slash: "levels/main/buttons" gives "buttons".
        // Without a slash, rfind returns npos, and npos + 1 wraps to 0, which keeps the whole id.
        return asset_ = std::make_shared<LevelAsset>(
                   id.substr(id.rfind('/') + 1),
                   [bundle = database_.Bundle(), id] { return bundle->ReadLevel(id); }, instead);
    }

    // A level that couldn't be read when the archive was built has no metadata. Returns that of the
    // shipped level, which is played instead.
    const LevelMetaData* MetaData() const override {
        const LevelAssetReference* reference = Reference();
        if (reference && !reference->metaData)
            if (const auto replaced = database_.ReplacedBundle())
                reference = FindReplaced(*replaced);
        return reference && reference->metaData ? &*reference->metaData : nullptr;
    }

private:
    // The shipped level to play if the downloaded one can't be read or played. If the database that
    // ships has fewer levels, this is its last one, so that the player can continue.
    const LevelAssetReference* FindReplaced(const LevelDatabaseBundle& replaced) const {
        const LevelAssetReferencesWithTracks& all = replaced.References().levels;
        const LevelAssetReference* const found = all.Find(index_, trackId_);
        // With 50 shipped levels, index 60 gives the entry at 49. The list can't be empty, because
        // Open refuses such archives.
        return found ? found : &all.levels.back();
    }

    // Looks up the entry again if the archive has been replaced.
    const LevelAssetReference* Reference() const {
        const auto bundle = database_.Bundle();
        const int number = bundle ? bundle->Number() : 0;
        // Stores the current number and compares the previous one. When number_ is 1 and the
        // archive has number 2, the entry is looked up again, which also drops a pointer into the
        // old references. Comparing addresses wouldn't do, since a new archive can be allocated
        // where an old one was.
        if (std::exchange(number_, number) != number)
            reference_ = bundle ? bundle->References().levels.Find(index_, trackId_) : nullptr;
        return reference_;
    }

    const LevelAssetDatabaseFromBundles& database_;
    const int index_;
    const std::string trackId_;
    mutable int number_ = 0;
    mutable const LevelAssetReference* reference_ = nullptr;
    std::shared_ptr<const ILevelAsset> asset_;
};
}  // namespace

int LevelAssetDatabaseFromBundles::NumAvailable() const {
    const auto bundle = Bundle();
    return bundle ? int(bundle->References().levels.levels.size()) : 0;
}

int LevelAssetDatabaseFromBundles::GetRevision() const {
    const auto bundle = Bundle();
    return bundle ? bundle->References().revision : 0;
}

std::string LevelAssetDatabaseFromBundles::GetAssetBundleName() const {
    const auto bundle = Bundle();
    return bundle ? bundle->AssetBundleName() : "";
}

std::unique_ptr<ILevelAssetProxy> LevelAssetDatabaseFromBundles::Get(int index,
                                                                     std::string trackId) const {
    const auto bundle = Bundle();
    // Clears the track if the main list applies, so that TrackId() names the level's real origin.
    // This is settled once: a proxy keeps its track even if a later archive differs. Without an
    // archive the requested track is kept.
    if (bundle && !bundle->References().levels.FindTrack(index, trackId)) trackId.clear();
    return std::make_unique<ProxyOfBundle>(*this, index, std::move(trackId));
}

const LevelAssetDatabaseMetaData* LevelAssetDatabaseFromBundles::MetaData() const {
    const auto bundle = Bundle();
    return bundle ? &bundle->References().metaData : nullptr;
}

ILevelAssetDatabase& LevelAssetDatabaseGetter::Get(const std::string& databaseId) {
    if (!infos_.GetDatabaseInfo(databaseId))
        throw std::runtime_error("No level database found with id: " + databaseId);
    // The first databaseId is the key; the second and the loader go to the constructor, which only
    // runs for a new key. Later calls return the same database, even after its archive was
    // replaced.
    return cache_.try_emplace(databaseId, databaseId, loader_).first->second;
}
