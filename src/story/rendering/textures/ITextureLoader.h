// Pictures that don't ship with the screens, such as icons of clothes: they lie in archives,
// several in each, and everybody knows them by id.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <string>
#include <vector>

class Texture;
using SharedTexture = std::shared_ptr<const Texture>;

struct ITextureLoader {
    virtual ~ITextureLoader() = default;
    // None when nobody knows the id, or its archive couldn't be fetched.
    virtual Routine LoadTexture(std::string textureId, EnumeratorResult<SharedTexture> result) = 0;
    virtual Routine LoadDatabase() = 0;  // what tells where they are
};

struct ITextureDatabaseIdProvider {
    virtual ~ITextureDatabaseIdProvider() = default;
    // All that lie in one archive; none for one that doesn't exist.
    virtual const std::vector<std::string>* TryGetTextureIds(
        const std::string& databaseId) const = 0;
    virtual bool DoesTextureIdExist(const std::string& textureId) const = 0;
};
