#include "FullScreenVideoClientViewController.h"

#include "FullScreenVideoClientView.h"
#include "VideoLog.h"
#include "engine/files/roots.h"
#include "foundation/files/file_directory.h"
#include "story/media/ISoundLevels.h"
#include "ui/views/stack/HidesOthers.h"
#include "ui/views/stack/IViewStack.h"
#include "ui/views/stack/ShowUntil.h"

namespace {
using FilmView = Ref<FullScreenVideoClientView>;

Routine PlayWithoutOtherViews(IViewStack* stack, FilmView view, Routine film) {
    if (view) SetHidesOthers(*stack, *view, true);
    co_yield std::move(film);
    if (view) SetHidesOthers(*stack, *view, false);
}

Routine Show(FullScreenVideoServices s, std::function<Routine(FilmView)> film) {
    const bool isHeard = AreFilmsAudible(s.soundLevels);  // must come before the music is silenced
    s.soundLevels.SetMusicSilenced(true);
    co_yield OnExit([s] { s.soundLevels.SetMusicSilenced(false); });
    const FilmView view = s.assets.CreateFullScreenVideoView();
    view->SetVolume(isHeard ? 1 : 0);
    co_yield ShowDuring(s.viewStack, view, PlayWithoutOtherViews(&s.viewStack, view, film(view)));
}

Routine PlayFetched(FullScreenVideoServices s, FilmView view, std::string videoId,
                    const Subtitles* subtitles) {
    co_yield OnExit([s, videoId] { s.localStorageTool.ClearVideoFromCache(videoId); });
    EnumeratorResult<std::optional<VideoLoaderResult>> loaded;
    co_yield s.loader.LoadVideoAsset(videoId, loaded);
    const std::string path = loaded.value ? loaded.value->LocalStorageVideoURL : "";
    if (view && !path.empty()) co_yield view->PlayVideo(path, subtitles);
}

// Empty if there is no such film.
std::string FindShippedFilm(std::string path) {
    for (std::size_t at; (at = path.find(".mp4")) != path.npos;) path.erase(at, 4);
    const auto file = FileDirectory(fileRoots.content).GetPath(path + ".mp4");
    if (file && FileSystem::FileExists(*file)) return *file;
    Log::Warning(videoLog, "There is no film \"{0}\"", path);
    return "";
}

Routine PlayShipped(FilmView view, std::string resourcesPath, const Subtitles* subtitles) {
    const std::string film = FindShippedFilm(std::move(resourcesPath));
    if (view && !film.empty()) co_yield view->PlayVideo(film, subtitles);
}
}  // namespace

FullScreenVideoClientView& FullScreenVideoClientAssetModel::CreateFullScreenVideoView() {
    return CreateView<FullScreenVideoClientView>("FullScreenVideo/FullScreenVideoView");
}

Routine FullScreenVideoClientViewController::PlayVideo(std::string videoId,
                                                       const Subtitles* subtitles) const {
    return Show(services_, [s = services_, videoId, subtitles](const FilmView& view) {
        return PlayFetched(s, view, videoId, subtitles);
    });
}

Routine FullScreenVideoClientViewController::PlayVideoFromResources(
    std::string resourcesPath, const Subtitles* subtitles) const {
    return Show(services_, [resourcesPath, subtitles](const FilmView& view) {
        return PlayShipped(view, resourcesPath, subtitles);
    });
}
