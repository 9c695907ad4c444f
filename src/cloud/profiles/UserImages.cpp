#include "UserImages.h"

#include "IUserImageWidget.h"
#include "engine/node/node.h"

#include <algorithm>

template <class List, class Fits> static auto FindFirstMatch(const List& list, Fits fits) {
    const auto found = std::ranges::find_if(list, fits);
    return found == list.end() ? nullptr : *found;
}

IUserImageProvider* UserImageProviderRegistry::GetProvider(std::string_view providerType) const {
    return FindFirstMatch(providers_, [&](const auto* one) { return one->Type() == providerType; });
}

IUserImageFrameProvider* UserImageFrameProviderRegistry::GetProvider(
    std::string_view frameId) const {
    return FindFirstMatch(providers_, [&](const auto* one) { return one->SupportsFrame(frameId); });
}

void UserImagesUpdater::UpdateUserImageWidget(const UserImageUpdateParameters& parameters,
                                              IUserImageWidget* widget) {
    if (!widget) return;
    if (IUserImageProvider* const image = images_.GetProvider(parameters.ImageType)) {
        updates_[widget->Root().Number()].Start(image->UpdateUserImage(parameters.ImageId, widget));
    } else {
        NotifyUserImageWidgetRemoved(*widget);  // cancels an earlier picture that is still loading
        widget->ShowDefault();
    }
    if (IUserImageFrameProvider* const frame = frames_.GetProvider(parameters.ImageFrameId))
        frame->UpdateUserImageFrame(parameters.ImageFrameId, *widget);
}

void UserImagesUpdater::NotifyUserImageWidgetRemoved(IUserImageWidget& widget) {
    updates_.erase(widget.Root().Number());
}
