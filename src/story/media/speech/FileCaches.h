// Caches for the sounds of spoken lines. TextHasher gives them their names.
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

// Files are transferred on worker threads. If a transfer fails, there is no file.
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

// Uploads files that only the folder has to the cloud.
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
