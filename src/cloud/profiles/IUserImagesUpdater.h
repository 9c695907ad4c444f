// Shows the pictures of players, in lists and everywhere else.
#pragma once
#include <string>

struct IUserImageWidget;

struct UserImageUpdateParameters {
    std::string ImageType;  // "game" for pictures that ship with the game
    std::string ImageId;
    std::string ImageFrameId;  // may be empty
};

struct IUserImagesUpdater {
    virtual ~IUserImagesUpdater() = default;
    // The latest call for a widget wins, so lists may reuse a widget for another player at any
    // time. Does nothing if the widget is null.
    virtual void UpdateUserImageWidget(const UserImageUpdateParameters& parameters,
                                       IUserImageWidget* widget) = 0;
    // Cancels what is still loading for the widget. Not needed if the widget is destroyed.
    virtual void NotifyUserImageWidgetRemoved(IUserImageWidget& widget) = 0;
};

// Components with this interface get the updater when they are created.
struct IUserImagesUpdaterDependant {
    virtual ~IUserImagesUpdaterDependant() = default;
    virtual void Inject(IUserImagesUpdater& imagesUpdater) = 0;
};
