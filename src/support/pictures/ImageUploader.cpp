#include "ImageUploader.h"

#include "engine/web/web_request_factory.h"
#include "foundation/fibers/thread_enumerator.h"
#include "foundation/random/guid.h"
#include "support/talk/SupportCloud.h"

namespace support {
Routine ImageUploader::Upload(std::shared_ptr<const Bitmap> image,
                              EnumeratorResult<UploadedImage> uploaded) {
    const CloudAnswer outcome;
    const EnumeratorResult<std::optional<ImageUploadParameters>> parameters;
    co_yield cloud_.GetUploadParameters(outcome, parameters);
    if (!parameters.value) {
        uploaded.value.error = outcome.value.GetErrorText();
        co_return;
    }
    const auto png = std::make_shared<std::string>();
    co_yield ThreadEnumerator().Run([png, image] { *png = WritePng(*image); });
    co_yield Post(std::move(*parameters.value), std::move(*png), uploaded);
}

static WebForm MakeForm(const PartialRequestDTO& allowed, const std::string& imageName,
                        std::string png) {
    WebForm form;
    form.AddField("AWSAccessKeyId", allowed.AWSAccessKeyId);
    form.AddField("policy", allowed.Policy);
    form.AddField("signature", allowed.Signature);
    form.AddField("acl", allowed.Acl);
    form.AddField("Cache-Control", allowed.CacheControl);
    form.AddField("key", imageName);
    form.AddField("fileName", imageName);
    form.AddField("Content-Type", "image/png");
    form.AddFile("file", std::move(png), imageName, "image/png");
    return form;
}

// Returns the storage's own error code if its answer has one, otherwise a text for players. Empty
// if there was no error.
static std::string GetErrorText(const WebAnswer& answer) {
    if (!answer.error.empty()) return GetConnectionErrorText();
    constexpr std::string_view begin = "<Code>", end = "</Code>";
    if (const std::size_t at = answer.body.find(begin); at != answer.body.npos) {
        const std::size_t first = at + begin.size();
        return answer.body.substr(first, answer.body.find(end, first) - first);
    }
    return answer.IsSuccess() ? "" : GetConnectionErrorText();
}

Routine ImageUploader::Post(ImageUploadParameters parameters, std::string png,
                            EnumeratorResult<UploadedImage> uploaded) {
    const std::string imageName = parameters.PartialRequest.Key + "_" + NewGuid() + ".png";
    const auto request = web_.CreateRequest(
        MakeForm(parameters.PartialRequest, imageName, std::move(png)).To(parameters.PostUrl));
    while (!request->IsDone()) co_yield NextStep;
    uploaded.value.error = GetErrorText(request->Answer());
    if (uploaded.value.error.empty()) uploaded.value.url = parameters.PostUrl + imageName;
}
}  // namespace support
