// Loads pictures by their ids, such as icons of clothes. They're in archives with several pictures
// each.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <string>
#include <vector>

class Texture;
using SharedTexture = std::shared_ptr<const Texture>;

struct ITextureLoader {
    virtual ~ITextureLoader() = default;
    // Null if the id is unknown, or if the texture can't be loaded.
    virtual Routine LoadTexture(std::string textureId, EnumeratorResult<SharedTexture> result) = 0;
    virtual Routine LoadDatabase() = 0;  // the list of textures with their archives
};

struct ITextureDatabaseIdProvider {
    virtual ~ITextureDatabaseIdProvider() = default;
    // The ids of all textures in an archive; null if there is no such archive.
    virtual const std::vector<std::string>* TryGetTextureIds(
        const std::string& databaseId) const = 0;
    virtual bool DoesTextureIdExist(const std::string& textureId) const = 0;
};
