#include "ImageSelector.h"
#include "ImageUpload.h"
#include "ImageUploader.h"
#include "PicturePickerView.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"
#include "engine/web/web_request_factory.h"
#include "support/talk/SupportCloud.h"
#include "ui/views/stack/IViewStack.h"

void RegisterSupportPictures(Container& c) {
    c.AddClass<support::ImageSelector, IViewStack>("ImageSelector").As<support::IImageSelector>();
    c.AddClass<support::ImageUploader, support::SupportCloud, IWebRequestFactory>("ImageUploader")
        .As<support::IImageUploader>();
}

void RegisterSupportPictureClasses() {
    RegisterComponent<support::ImageUploadPreviewView>("ImageUploadPreviewView");
    RegisterComponent<support::RejectedPermissionRequestView>("RejectedPermissionRequestView");
    RegisterComponent<support::PicturePickerView>("PicturePickerView");
    RegisterComponent<support::PictureTile>("PictureTile");
}
