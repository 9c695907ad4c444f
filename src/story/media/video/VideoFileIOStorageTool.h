#pragma once
#include "IVideoLocalStorageTool.h"

class VideoFileIOStorageTool final : public IVideoLocalStorageTool {
public:
    Routine CacheVideoFromBytes(std::string videoId, const std::string_view* videoAsset,
                                EnumeratorResult<std::string> videoUrlResult) override;
    void ClearVideoFromCache(const std::string& videoId) override;

    // Empty unless the id is a plain name, because other ids could lead out of the folder.
    static std::string GetCachePath(const std::string& videoId);
    static bool IsVideoCached(const std::string& videoId);
};
