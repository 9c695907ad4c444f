// Keeps files in a cloud, by plain names. Both calls block until the file is transferred, so only
// make them on worker threads.
#pragma once
#include "foundation/text/format.h"

#include <stdexcept>
#include <string>

struct ICloudStorageUploader {
    virtual ~ICloudStorageUploader() = default;
    virtual void Upload(const std::string& filename, const std::string& data) = 0;
};

struct ICloudStorageDownloader {
    virtual ~ICloudStorageDownloader() = default;
    virtual std::string Download(const std::string& filename) = 0;
};

struct ICloudStorage : ICloudStorageUploader, ICloudStorageDownloader {};

struct UploadFailedException : std::runtime_error {
    UploadFailedException(const std::string& filename, const std::string& destination,
                          const std::string& message)
        : runtime_error(
              Format("Failed to upload {0} to {1}: {2}", filename, destination, message)) {}
};

struct DownloadFailedException : std::runtime_error {
    DownloadFailedException(const std::string& filename, const std::string& source,
                            const std::string& message)
        : runtime_error(Format("Failed to download {0} from {1}: {2}", filename, source, message)) {
    }
};
