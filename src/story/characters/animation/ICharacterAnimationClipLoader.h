// Brings the clips of a person, which aren't there when she comes.
#pragma once
#include "engine/models/mesh_file.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

struct ICharacterAnimationClipLoader {
    virtual ~ICharacterAnimationClipLoader() = default;

    // None when it couldn't be fetched; it may be asked for again.
    virtual Routine LoadAnimationClip(std::string characterId, std::string animationClipId,
                                      EnumeratorResult<SharedClip> result) = 0;
    // Only when it's there without waiting, otherwise none.
    virtual SharedClip TryFetchPreloadedAnimationClip(const std::string& characterId,
                                                      const std::string& animationClipId) = 0;
};
