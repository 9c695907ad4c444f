#include "FileCaches.h"

#include "cloud/downloads/UrlGetters.h"
#include "cloud/storage/ICloudStorage.h"
#include "foundation/fibers/thread_enumerator.h"
#include "foundation/files/file_system.h"

// ---------------------------------------------------------------- the cloud
// The result is shared, because a worker may still write to it after this routine was ended.
Routine CloudStorageCache::Load(std::string hash, EnumeratorResult<Bytes> result) {
    const auto loaded = std::make_shared<Bytes>();
    co_yield ThreadEnumerator().Run([loaded, hash, storage = &cloudStorage_] {
        try {
            *loaded = storage->Download(hash);
        } catch (const std::exception&) {
            loaded->reset();
        }
    });
    result.value = std::move(*loaded);
}

Routine CloudStorageCache::Save(std::string hash, Bytes file, EnumeratorResult<bool> result) {
    const auto saved = std::make_shared<bool>(false);
    co_yield ThreadEnumerator().Run(
        [saved, hash, file = file.value_or(""), storage = &cloudStorage_] {
            try {
                storage->Upload(hash, file);
                *saved = true;
            } catch (const std::exception&) {
                *saved = false;
            }
        });
    result.value = *saved;
}

std::string CloudStorageCache::GetUrl(const std::string& hash) const {
    return urlGetter_.GetUrl(hash);
}

// ---------------------------------------------------------------- a folder
Routine FileSystemCache::Load(std::string hash, EnumeratorResult<Bytes> result) {
    auto bytes = FileSystem::ReadAllBytes(folder_ + "/" + hash);
    result.value = bytes ? Bytes(std::move(*bytes)) : Bytes();
    co_return;
}

Routine FileSystemCache::Save(std::string hash, Bytes file, EnumeratorResult<bool> result) {
    result.value = file && FileSystem::WriteAllBytes(folder_ + "/" + hash, *file);
    co_return;
}

std::string FileSystemCache::GetUrl(const std::string& hash) const {
    return "file://" + folder_ + "/" + hash;
}

// ---------------------------------------------------------------- both
Routine CloudStorageCacheUpdater::Load(std::string hash, EnumeratorResult<Bytes> result) {
    co_yield cloudCache_.Load(hash, result);
    if (result.value) co_return;
    co_yield fileCache_.Load(hash, result);
    if (result.value) co_yield cloudCache_.Save(hash, result.value, {});
}

Routine CloudStorageCacheUpdater::Save(std::string hash, Bytes file,
                                       EnumeratorResult<bool> result) {
    return cloudCache_.Save(std::move(hash), std::move(file), result);
}
