// The one way to show somebody's picture, for lists and whatever else has people in it.
#pragma once
#include <string>

struct IUserImageWidget;

struct UserImageUpdateParameters {
    std::string ImageType;  // "game" for those that ship
    std::string ImageId;
    std::string ImageFrameId;  // may be empty
};

struct IUserImagesUpdater {
    virtual ~IUserImagesUpdater() = default;
    // The newest call counts, so lists may use a widget again for somebody else at any moment.
    // Without a widget it does nothing.
    virtual void UpdateUserImageWidget(const UserImageUpdateParameters& parameters,
                                       IUserImageWidget* widget) = 0;
    // What still loads for it is dropped. Widgets that are destroyed need no call.
    virtual void NotifyUserImageWidgetRemoved(IUserImageWidget& widget) = 0;
};

// Components with this get the updater when they are created.
struct IUserImagesUpdaterDependant {
    virtual ~IUserImagesUpdaterDependant() = default;
    virtual void Inject(IUserImagesUpdater& imagesUpdater) = 0;
};
