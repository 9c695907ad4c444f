/*
 * Finds and loads the parts of the due dream, and reports those that are missing. The board is
 * picked at random once and kept, while templates come from a group of asset bundles that is made
 * when first needed. The choice of the dream itself lies with the levels service, which this code
 * asks each time and tells to exclude dreams without a board. After a win the bundles stay until
 * the session ends, because the view for the reward still comes from them.
 */
#include "VideoMatchLevelsAssets.h"

#include "NightmaresLog.h"
#include "VideoMatchLevelsDatabase.h"
#include "VideoMatchLevelsDownloader.h"
#include "board/level/LevelAsset.h"
#include "cloud/assets/IAssetBundleGroup.h"
#include "engine/assets/asset_loader.h"
#include "foundation/random/random.h"
#include "level/databases/LevelAssetDatabase.h"
#include "level/session/ILevelSessionEvents.h"

#include <algorithm>
#include <filesystem>

namespace {
// Links each template to its bundle name and to the part that removes it. Both game view templates
// belong to the frame, so removing that part takes away both.
constexpr struct {
    VideoMatchLevelTemplate which;
    const char* name;
    DreamPart piece;
} templates[] = {
    {VideoMatchLevelTemplate::PlayButton, "PlayButton", DreamPart::button},
    {VideoMatchLevelTemplate::GameViewContent, "GameViewContent", DreamPart::frame},
    {VideoMatchLevelTemplate::LevelCompletedView, "LevelCompletedView", DreamPart::reward},
    {VideoMatchLevelTemplate::PreGameView, "PreGameView", DreamPart::view},
    {VideoMatchLevelTemplate::GameViewBackgroundContent, "GameViewBackgroundContent",
     DreamPart::frame}};

// The file is read when the asset asks for it, not here. The lambda has its own copy of the path
// because it outlives this call.
std::shared_ptr<const ILevelAsset> BoardFrom(const std::string& path) {
    return std::make_shared<LevelAsset>(std::filesystem::path(path).stem(),
                                        [path] { return ReadLevelFile(path); });
}
}  // namespace

VideoMatchLevelsAssets::VideoMatchLevelsAssets(const VideoMatchLevelsAssetsServices& services,
                                               IVideoMatchLevelsEvents& events,
                                               ILevelSessionEvents& sessions)
    : services_(services) {
    connections_.push_back(
        events.VideoMatchLevelWithIdCompleted.Connect([this](const std::string& id) {
            board_.reset();
            // Just noted here, and unloaded when the session ends.
            unloadAssetsFromId_ = id;
        }));
    connections_.push_back(
        events.VideoMatchLevelWithIdSkipped.Connect([this](const std::string& id) {
            board_.reset();
            services_.groups.RemoveAndUnload(id);
        }));
    connections_.push_back(
        events.VideoMatchLevelWasFinished.Connect([this] { lastRetrieved_.clear(); }));
    connections_.push_back(sessions.SessionEnded.Connect([this](const ILevelSessionData&) {
        // The exchange empties the id, so a win leads to one unloading, and sessions without a win
        // to none.
        if (const std::string id = std::exchange(unloadAssetsFromId_, {}); !id.empty())
            services_.groups.RemoveAndUnload(id);
    }));
}

// Can be null, so callers check the result.
const VideoMatchLevel* VideoMatchLevelsAssets::DueLevel() const {
    return services_.database.Get().Find(services_.levels.AvailableLevelId());
}

// Logs each missing part only once.
void VideoMatchLevelsAssets::WarnOfMissingPart(const std::string& id,
                                               const std::string& piece) const {
    // The second value of insert is true just for a new entry, such as "id/board" the first time.
    if (loggedMissing_.insert(id + "/" + piece).second)
        Log::Warning(nightmares, "The dream \"{0}\" has no {1}", id, piece);
}

// ---------------------------------------------------------------- the board
// A dream without a board is left out, and the next one is checked.
bool VideoMatchLevelsAssets::HasAvailableAssets() {
    // Each further turn has excluded a dream, so the loop comes to an end. A dream that isn't
    // downloaded yet ends the search without being excluded, and can be found again later.
    while (services_.levels.HasAvailableLevel()) {
        const std::string id = services_.levels.AvailableLevelId();
        if (!services_.downloader.IsAssetsDownloadedForLevelId(id)) return false;
        if (HasBoard()) return true;
        WarnOfMissingPart(id, "board");
        services_.levels.Exclude(id);
    }
    return false;
}

bool VideoMatchLevelsAssets::HasBoard() {
    const auto board = GetLevelAsset();
    // BoardFrom makes an asset for any path, so the level data has to be asked for to know that
    // there's a real board.
    return board && board->LevelData();
}

std::shared_ptr<const ILevelAsset> VideoMatchLevelsAssets::GetLevelAsset() {
    const VideoMatchLevel* const level = DueLevel();
    if (!level || removedPart_ == DreamPart::board) return nullptr;
    // Stores the new id and compares the old one in a single step. If the board belonged to "a"
    // and "b" is due now, it's dropped and a new one is picked below. For the same dream it's
    // kept, so repeated calls give the same board.
    if (std::exchange(boardOf_, level->Id) != level->Id) board_.reset();
    if (!board_ && !level->LevelAssets.empty())
        board_ = BoardFrom(level->LevelAssets[std::size_t(
            VellumRandom().Range(0, int(level->LevelAssets.size())))]);
    // The name is kept apart from the board, since analytics needs it after the board is released.
    if (board_) lastRetrieved_ = board_->Name();
    return board_;
}

// ---------------------------------------------------------------- scene and film
std::string VideoMatchLevelsAssets::GetCutsceneAsset() const {
    const VideoMatchLevel* const level = DueLevel();
    const bool isThere = level && !level->CutsceneAsset.empty() && removedPart_ != DreamPart::scene;
    if (level && !isThere) WarnOfMissingPart(level->Id, "scene");
    // An empty string means that there's no scene, and LoadAll in the view before the dream relies
    // on that.
    return isThere ? level->CutsceneAsset : "";
}

const std::string_view* VideoMatchLevelsAssets::FindFilm(const std::string& path) const {
    const auto* const film =
        removedPart_ == DreamPart::film ? nullptr : AssetLoader::FindText(path, ".mp4");
    if (!film) WarnOfMissingPart(services_.levels.AvailableLevelId(), "film");
    return film;
}

// ---------------------------------------------------------------- templates
std::shared_ptr<IAssetBundleGroup> VideoMatchLevelsAssets::GetAssetBundleGroup(
    const std::string& id) {
    // Adds a bundle for each row of the table, so a dream "a" gets "a/PlayButton" and so on.
    if (!services_.groups.HasGroup(id)) {
        const auto group = services_.groupFactory.Create(id);
        for (const auto& one : templates) group->AddBundle(id + "/" + one.name);
        services_.groups.Add(group);
    }
    return services_.groups.Find(id);
}

Routine VideoMatchLevelsAssets::LoadTemplate(VideoMatchLevelTemplate which,
                                             EnumeratorResult<Node*> result) {
    // Makes sure that a caller sees null if nothing gets loaded below.
    result.value = nullptr;
    // By the time the completed view is loaded, the win has cleared the available id, so the last
    // one is used. The id is copied because it may change while the routine waits.
    const std::string id = which == VideoMatchLevelTemplate::LevelCompletedView
                               ? services_.levels.LastAvailableId()
                               : services_.levels.AvailableLevelId();
    // The result isn't compared with the end, so each value of the enum needs a row in the table.
    const auto& one = *std::ranges::find(templates, which,
                                         &std::remove_reference_t<decltype(templates[0])>::which);
    // An id that the database doesn't know gets no bundle group.
    if (removedPart_ != one.piece && services_.database.Get().Find(id)) {
        const auto group = GetAssetBundleGroup(id);
        co_yield group->LoadTemplate(id + "/" + one.name, result);
    }
    if (!result.value) WarnOfMissingPart(id, one.name);
}

// Replaces the part that was removed before, so just one is missing at a time. The board is
// dropped and the log memory is cleared, so that the change shows at once and warnings appear
// again.
void VideoMatchLevelsAssets::RemovePart(DreamPart piece) {
    removedPart_ = piece;
    board_.reset();
    loggedMissing_.clear();
}
