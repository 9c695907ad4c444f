// Caches for the sounds of spoken lines. TextHasher computes the files' names.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <optional>
#include <string>

class CloudUrlGetter;
struct ICloudStorage;

struct IFileCache {
    using Bytes = std::optional<std::string>;

    virtual ~IFileCache() = default;
    virtual Routine Load(std::string hash, EnumeratorResult<Bytes> result) = 0;
    virtual Routine Save(std::string hash, Bytes file, EnumeratorResult<bool> result) = 0;
    virtual std::string GetUrl(const std::string& hash) const = 0;
};

// Transfers files on worker threads. If that fails, Load's result is empty, and Save's is false.
class CloudStorageCache : public IFileCache {
public:
    CloudStorageCache(ICloudStorage& cloudStorage, const CloudUrlGetter& urlGetter)
        : cloudStorage_(cloudStorage), urlGetter_(urlGetter) {}
    Routine Load(std::string hash, EnumeratorResult<Bytes> result) override;
    Routine Save(std::string hash, Bytes file, EnumeratorResult<bool> result) override;
    std::string GetUrl(const std::string& hash) const override;

private:
    ICloudStorage& cloudStorage_;
    const CloudUrlGetter& urlGetter_;
};

class FileSystemCache : public IFileCache {
public:
    explicit FileSystemCache(std::string folder) : folder_(std::move(folder)) {}
    Routine Load(std::string hash, EnumeratorResult<Bytes> result) override;
    Routine Save(std::string hash, Bytes file, EnumeratorResult<bool> result) override;
    std::string GetUrl(const std::string& hash) const override;

private:
    const std::string folder_;  // an absolute path
};

// Loads files from the cloud. If a file is only in the local folder, loads it from there and
// uploads it.
class CloudStorageCacheUpdater : public IFileCache {
public:
    CloudStorageCacheUpdater(IFileCache& cloudCache, IFileCache& fileCache)
        : cloudCache_(cloudCache), fileCache_(fileCache) {}
    Routine Load(std::string hash, EnumeratorResult<Bytes> result) override;
    Routine Save(std::string hash, Bytes file, EnumeratorResult<bool> result) override;
    std::string GetUrl(const std::string& hash) const override { return cloudCache_.GetUrl(hash); }

private:
    IFileCache &cloudCache_, &fileCache_;
};
