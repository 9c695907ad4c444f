// Puts a picture where the desk can see it: the service signs a form, and whoever stores pictures
// takes that.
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
    std::string url;    // empty: it isn't there
    std::string error;  // why not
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
