// Keeps the game's files in the cloud. Each game has a folder in a bucket. Uploads are signed;
// anyone may read the files.
#pragma once
#include "ICloudStorage.h"

#include <map>
#include <utility>
#include <vector>

struct AmazonS3Parameters {
    static constexpr auto shippedBucket = "harbour";

    std::string Key, Secret;  // the secret only signs, and is never sent
    std::string Bucket, GameName;
    std::string Address;  // of the bucket
};

namespace AmazonS3 {
using Headers = std::vector<std::pair<std::string, std::string>>;

struct IWebClient {
    virtual ~IWebClient() = default;
    // Both functions throw if the request fails.
    virtual void UploadData(const std::string& url, const std::string& method,
                            const Headers& headers, const std::string& data) = 0;
    virtual std::string DownloadData(const std::string& url) = 0;
};

struct WebClientWrapper : IWebClient {
    void UploadData(const std::string& url, const std::string& method, const Headers& headers,
                    const std::string& data) override;
    std::string DownloadData(const std::string& url) override;
};

// Signs an upload. The service that stores the files computes the same signature.
struct Signature {
    static constexpr auto contentType = "application/octet-stream";
    // Local time, in English: "Sun, 20 Dec 2026 14:05:09 +0100".
    static std::string DateNow();
    static std::string Authorization(const std::string& key, const std::string& secret,
                                     const std::string& date, const std::string& resource);
};
}  // namespace AmazonS3

class AmazonS3Storage : public ICloudStorage {
public:
    AmazonS3Storage(AmazonS3Parameters parameters, AmazonS3::IWebClient& webClient)
        : parameters_(std::move(parameters)), webClient_(webClient) {}

    void Upload(const std::string& filename, const std::string& data) override;
    std::string Download(const std::string& filename) override;

private:
    std::string GetBucketFileName(const std::string& filename) const {
        return parameters_.GameName + "/" + filename;
    }
    std::string GetS3Url(const std::string& filename) const {
        return parameters_.Address + "/" + GetBucketFileName(filename);
    }

    const AmazonS3Parameters parameters_;
    AmazonS3::IWebClient& webClient_;
};
