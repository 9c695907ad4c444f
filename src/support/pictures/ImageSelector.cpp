#include "ImageSelector.h"

#include "PicturePickerView.h"
#include "engine/host/facts.h"
#include "engine/host/host.h"
#include "foundation/fibers/thread_enumerator.h"
#include "foundation/text/links.h"
#include "ui/languages/L.h"
#include "ui/views/stack/ShowUntil.h"

#include <filesystem>

namespace fs = std::filesystem;

namespace support {
// Starts in the closest parent folder that exists, because not every player has a picture folder.
static fs::path FindStartFolder() {
    fs::path folder = hostFacts.pictures;
    std::error_code fault;
    while (folder.has_relative_path() && !fs::exists(folder, fault) && !fault)
        folder = folder.parent_path();
    return folder;
}

bool ImageSelector::HasLoadImagePermission() const {
    return ReadPictureFolder(FindStartFolder()).has_value();
}

// Opens the desktop's file manager, where access rights can be changed.
void ImageSelector::OpenNativePermissions() const {
    Host::Current().OpenOwnAddress(FileAddress(FindStartFolder().parent_path().string()));
}

Routine ImageSelector::Select(EnumeratorResult<ChosenImage> chosen) {
    const Ref<PicturePickerView> view = CreateView<PicturePickerView>(PicturePickerView::path);
    view->ShowFolder(FindStartFolder());
    ViewAnswer<std::string> path;
    path.AnswerWith(view->PictureChosen);
    path.Add(view->CloseClicked, "");
    co_yield ShowUntil(viewStack_, view, path);
    const std::string file = path.ValueOr("");
    if (file.empty()) co_return;

    const auto image = std::make_shared<std::optional<Bitmap>>();
    co_yield ThreadEnumerator().Run(
        [image, file] { *image = ReadPicture(file, MAX_IMAGE_DIMENSION_SIZE); });
    if (*image)
        chosen.value = {.name = fs::path(file).stem(),
                        .image = std::make_shared<const Bitmap>(std::move(**image))};
    else
        chosen.value.error = L::Get(
            "This picture can't be used. Choose a PNG or JPEG no larger than 8192 by 8192 pixels.");
}
}  // namespace support
