// Caches files by their address, such as the pictures of offers. Each is fetched once, but may be
// deleted at any time.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <memory>
#include <string>
#include <vector>

class Texture;

struct IUrlCacher {
    virtual ~IUrlCacher() = default;
    virtual Routine Cache(std::string url, EnumeratorResult<bool> success) = 0;
    virtual std::string GetCachePath(const std::string& url) const = 0;
    virtual bool IsCached(const std::string& url) const = 0;
    virtual void Delete(const std::string& path) = 0;           // one of its own files
    virtual std::vector<std::string> GetAllCached() const = 0;  // their paths
    // Returns a single transparent pixel if the file isn't there, or can't be read as a picture.
    virtual std::shared_ptr<const Texture> LoadTextureFromCache(const std::string& url) const = 0;
};

struct IUrlCacherFactory {
    virtual ~IUrlCacherFactory() = default;
    // The domain is the name of a folder that nothing else uses.
    virtual std::unique_ptr<IUrlCacher> Create(const std::string& domain) = 0;
};
