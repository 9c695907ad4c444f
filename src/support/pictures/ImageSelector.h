// Lets the player choose a picture from this machine.
#pragma once
#include "engine/images/bitmap.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <memory>

struct IViewStack;

namespace support {
struct ChosenImage {
    std::string name;                     // name of its file, without the extension
    std::shared_ptr<const Bitmap> image;  // null if nothing was chosen, or on an error
    std::string error;                    // why the picture can't be used
};

struct IImageSelector {
    virtual ~IImageSelector() = default;
    virtual Routine Select(EnumeratorResult<ChosenImage> chosen) = 0;
    virtual bool HasLoadImagePermission() const = 0;
    virtual void OpenNativePermissions() const = 0;  // lets the player change the permission
};

class ImageSelector final : public IImageSelector {
public:
    // Photos are sent as PNG. At 2048 pixels, they could exceed the 8 MB that the service accepts
    // (SupportPictures.cpp).
    static constexpr int MAX_IMAGE_DIMENSION_SIZE = 1024;

    explicit ImageSelector(IViewStack& viewStack) : viewStack_(viewStack) {}
    Routine Select(EnumeratorResult<ChosenImage> chosen) override;
    bool HasLoadImagePermission() const override;
    void OpenNativePermissions() const override;

private:
    IViewStack& viewStack_;
};
}  // namespace support
