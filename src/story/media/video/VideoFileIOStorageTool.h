#pragma once
#include "IVideoLocalStorageTool.h"

class VideoFileIOStorageTool final : public IVideoLocalStorageTool {
public:
    Routine CacheVideoFromBytes(std::string videoId, const std::string_view* videoAsset,
                                EnumeratorResult<std::string> videoUrlResult) override;
    void ClearVideoFromCache(const std::string& videoId) override;

    // Empty for an id that is no plain name: it must not lead anywhere else.
    static std::string GetCachePath(const std::string& videoId);
    static bool IsVideoCached(const std::string& videoId);
};
