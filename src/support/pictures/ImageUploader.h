// Uploads a picture for the support desk: the service signs a form, which is then posted to the
// picture storage.
#pragma once
#include "cloud/requests/SupportRecords.h"
#include "engine/images/bitmap.h"
#include "engine/web/web_form.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <memory>

struct IWebRequestFactory;

namespace support {
class SupportCloud;

struct UploadedImage {
    std::string url;    // empty if it has failed
    std::string error;  // why it has failed
};

struct IImageUploader {
    virtual ~IImageUploader() = default;
    virtual Routine Upload(std::shared_ptr<const Bitmap> image,
                           EnumeratorResult<UploadedImage> uploaded) = 0;
};

class ImageUploader final : public IImageUploader {
public:
    ImageUploader(SupportCloud& cloud, IWebRequestFactory& web) : cloud_(cloud), web_(web) {}
    Routine Upload(std::shared_ptr<const Bitmap> image,
                   EnumeratorResult<UploadedImage> uploaded) override;

private:
    Routine Post(ImageUploadParameters parameters, std::string png,
                 EnumeratorResult<UploadedImage> uploaded);

    SupportCloud& cloud_;
    IWebRequestFactory& web_;
};
}  // namespace support
