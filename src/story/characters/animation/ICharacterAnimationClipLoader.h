// Loads the clips of people, which aren't part of their templates.
#pragma once
#include "engine/models/mesh_file.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

struct ICharacterAnimationClipLoader {
    virtual ~ICharacterAnimationClipLoader() = default;

    // The result is null if the clip couldn't be loaded; you may try again later.
    virtual Routine LoadAnimationClip(std::string characterId, std::string animationClipId,
                                      EnumeratorResult<SharedClip> result) = 0;
    // Null if the clip isn't loaded yet.
    virtual SharedClip TryFetchPreloadedAnimationClip(const std::string& characterId,
                                                      const std::string& animationClipId) = 0;
};
