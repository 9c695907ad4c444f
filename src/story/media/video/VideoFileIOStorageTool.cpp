#include "VideoFileIOStorageTool.h"

#include "VideoLog.h"
#include "engine/files/roots.h"
#include "engine/video/film_player.h"
#include "foundation/fibers/thread_enumerator.h"
#include "foundation/files/file_system.h"

#include <algorithm>
#include <filesystem>

namespace {
bool IsPlainName(std::string_view name) {
    return !name.empty() && std::ranges::all_of(name, [](unsigned char c) {
        return (c < 128 && std::isalnum(c)) || c == '-' || c == '_';
    });
}

// Compares the lengths, because the file may be an older film with the same id, left behind when
// the game was killed.
bool HasSameSize(const std::string& path, std::string_view bytes) {
    std::error_code none;
    return std::filesystem::file_size(path, none) == bytes.size();
}
}  // namespace

std::string VideoFileIOStorageTool::GetCachePath(const std::string& videoId) {
    return IsPlainName(videoId) ? fileRoots.cache + "/Videos/" + videoId + ".mp4" : "";
}

bool VideoFileIOStorageTool::IsVideoCached(const std::string& videoId) {
    return FileSystem::FileExists(GetCachePath(videoId));
}

Routine VideoFileIOStorageTool::CacheVideoFromBytes(std::string videoId,
                                                    const std::string_view* videoAsset,
                                                    EnumeratorResult<std::string> videoUrlResult) {
    videoUrlResult.value.clear();
    const std::string path = GetCachePath(videoId);
    if (path.empty()) co_return;
    const std::string_view bytes = videoAsset ? *videoAsset : std::string_view();
    if (IsVideoCached(videoId) && (bytes.empty() || HasSameSize(path, bytes))) {
        videoUrlResult.value = path;
        co_return;
    }
    if (bytes.empty()) co_return;
    const auto written = std::make_shared<FileResult<>>();
    auto write = [path, own = std::string(bytes), written] {
        *written = FileSystem::WriteAllBytes(path, own);
    };
    if (filmClock.waitsForPictures)
        write();
    else
        co_yield ThreadEnumerator().Run(std::move(write));
    if (*written)
        videoUrlResult.value = path;
    else
        Log::Warning(videoLog, "The film \"{0}\" can't be stored: {1}", videoId, written->error());
}

void VideoFileIOStorageTool::ClearVideoFromCache(const std::string& videoId) {
    if (const std::string path = GetCachePath(videoId); !path.empty())
        if (const auto deleted = FileSystem::DeleteFile(path); !deleted)
            Log::Warning(videoLog, "{0}", deleted.error());
}
