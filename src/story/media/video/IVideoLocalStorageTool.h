// Films lie in archives, and are played as files of their own: one for each id, in the cache
// folder.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <string>
#include <string_view>

struct IVideoLocalStorageTool {
    virtual ~IVideoLocalStorageTool() = default;
    // Writes the film unless it is there. The asset may be missing; it is only read in the first
    // step. The result is the path of the file, or empty when there is none that can be played. One
    // id at a time.
    virtual Routine CacheVideoFromBytes(std::string videoId, const std::string_view* videoAsset,
                                        EnumeratorResult<std::string> videoUrlResult) = 0;
    // Whoever has cached a film does this when it's over.
    virtual void ClearVideoFromCache(const std::string& videoId) = 0;
};
