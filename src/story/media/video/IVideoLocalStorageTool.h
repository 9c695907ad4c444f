// Films are packed in archives, but played from files. This copies them to the cache folder, with
// one file for each id.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <string>
#include <string_view>

struct IVideoLocalStorageTool {
    virtual ~IVideoLocalStorageTool() = default;
    // Writes the film to its file, unless it's already there. videoAsset may be null, and is only
    // read in the first step. The result is the file's path, or empty if nothing can be played.
    // Don't run this twice at once for the same id.
    virtual Routine CacheVideoFromBytes(std::string videoId, const std::string_view* videoAsset,
                                        EnumeratorResult<std::string> videoUrlResult) = 0;
    // Call this when a film that you have cached is over.
    virtual void ClearVideoFromCache(const std::string& videoId) = 0;
};
