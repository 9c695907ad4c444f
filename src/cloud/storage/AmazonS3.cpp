/*
 * Transfers files with blocking web requests. Upload checks the name, signs the date and the
 * resource, and sends both with the data in a PUT request, while Download requests the same
 * address without a signature. SendOrThrow turns an unsuccessful answer into an exception, which
 * the storage class wraps together with the file name and address.
 */
#include "AmazonS3.h"

#include "cloud/content/UrlDatabases.h"
#include "engine/web/blocking_call.h"
#include "foundation/files/hash.h"
#include "foundation/text/base64.h"
#include "foundation/time/date.h"

#include <cstdlib>

// ---------------------------------------------------------------- requests
static std::string SendOrThrow(const BlockingCall& call) {
    WebAnswer answer = SendAndWait(call);
    if (answer.IsSuccess()) return std::move(answer.body);
    // A status such as 403 is named in the message. With a status of 0 there is none to name, so
    // the request's own error text is used.
    throw std::runtime_error(answer.status ? Format("The server answered {0}", answer.status)
                                           : answer.error);
}

void AmazonS3::WebClientWrapper::UploadData(const std::string& url, const std::string& method,
                                            const Headers& headers, const std::string& data) {
    SendOrThrow({url, method, data, headers});
}

std::string AmazonS3::WebClientWrapper::DownloadData(const std::string& url) {
    return SendOrThrow({url});
}

// ---------------------------------------------------------------- the signature
std::string AmazonS3::Signature::DateNow() {
    const DateTime now = DateTime::Now();
    // The offset is split by its absolute size and the sign written separately: -210 minutes give
    // a size of 210 and the text "-0330". Dividing -210 itself would put a minus sign into both
    // parts.
    const std::int64_t minutes = (now - now.ToUtc()).Seconds() / 60, size = std::abs(minutes);
    return Format("{0} {1}{2:D2}{3:D2}", ToText(now, "ddd, dd MMM yyyy HH:mm:ss"),
                  minutes < 0 ? "-" : "+", size / 60, size % 60);
}

std::string AmazonS3::Signature::Authorization(const std::string& key, const std::string& secret,
                                               const std::string& date,
                                               const std::string& resource) {
    // The empty lines stand for a checksum and a plain date header, which aren't sent; the date is
    // signed as x-amz-date instead. Method, content type and date must equal those of the request,
    // or the service computes another signature.
    const std::string text =
        Format("PUT\n\n{0}\n\nx-amz-date:{1}\n{2}", contentType, date, resource);
    return Format("AWS {0}:{1}", key, ToBase64(ComputeHmac(HashKind::Sha1, secret, text)));
}

// ---------------------------------------------------------------- the files
static void CheckPlainName(const std::string& filename) {
    if (filename.empty()) throw std::invalid_argument("Filename cannot be null or empty");
    // The name goes unescaped into the address and the signed resource, so characters that would
    // need escaping are refused before anything is sent.
    if (!IsPlainFileName(filename))
        throw std::invalid_argument(Format(
            "\"{0}\" isn't a plain file name: use only letters, digits and \"-_.\"", filename));
}

void AmazonS3Storage::Upload(const std::string& filename, const std::string& data) {
    CheckPlainName(filename);
    if (data.empty()) throw std::invalid_argument("Data must not be empty");
    // The date is made once, because the signed text and the header must agree to the second. The
    // resource names the bucket, which GetS3Url leaves to the address: bucket "harbour", game
    // "pier" and file "a.txt" give "/harbour/pier/a.txt".
    const std::string date = AmazonS3::Signature::DateNow(), url = GetS3Url(filename),
                      resource =
                          Format("/{0}/{1}", parameters_.Bucket, GetBucketFileName(filename));
    const AmazonS3::Headers headers{
        {"Authorization",
         AmazonS3::Signature::Authorization(parameters_.Key, parameters_.Secret, date, resource)},
        {"x-amz-date", date},
        {"Content-Type", AmazonS3::Signature::contentType}};
    // The checks above stay outside this block, so bad arguments reach the caller as
    // invalid_argument and not as a failed upload.
    try {
        webClient_.UploadData(url, "PUT", headers, data);
    } catch (const std::exception& error) {
        throw UploadFailedException(filename, url, error.what());
    }
}

std::string AmazonS3Storage::Download(const std::string& filename) {
    CheckPlainName(filename);
    const std::string url = GetS3Url(filename);
    try {
        return webClient_.DownloadData(url);
    } catch (const std::exception& error) {
        throw DownloadFailedException(filename, url, error.what());
    }
}
