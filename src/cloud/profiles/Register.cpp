#include "ErrorMessageProvider.h"
#include "PersonRow.h"
#include "ProfileAvatarsSystem.h"
#include "ProfileRefresher.h"
#include "RandomNames.h"
#include "UserImageWidget.h"
#include "UserImages.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"

void RegisterProfilePictures(Container& c) {
    constexpr auto images = "UserImagesSystemBuilder";
    c.Add<UserImagesSystem>(images);
    c.Provides(images, &UserImagesSystem::images).As<IUserImageProviderRegistry>();
    c.Provides(images, &UserImagesSystem::frames).As<IUserImageFrameProviderRegistry>();
    c.Provides(images, &UserImagesSystem::updater).As<IUserImagesUpdater>();

    constexpr auto avatars = "ProfileAvatarsSystemBuilder";
    using Avatars = ProfileAvatarsSystem;
    c.AddClass<ProfileAvatarAssetsFactory>("ClientProfileAvatarsSystemBuilder")
        .As<IProfileAvatarAssetsFactory>();
    c.Add<Avatars, IProfileAvatarAssetsFactory, IUserImageProviderRegistry,
          IUserImageFrameProviderRegistry>(avatars);
    c.Provides(avatars, &Avatars::profileAvatars).As<IProfileAvatars>();
    c.Provides(avatars, &Avatars::avatarFrameRequirementRepository)
        .As<IAvatarFrameRequirementRepository>();
    c.Provides(avatars, &Avatars::avatarFrameAccessibility).As<IAvatarFrameAccessibility>();

    c.AddClass<ProfileRefresher, ICloudSynchronizer, ISynchronizationEvents, IAccount,
               IProfileAccess, IUserSettings>("ProfileRefresher");
    c.AddClass<ErrorMessageProvider>("ErrorMessageProvider").As<IErrorMessageProvider>();
    c.AddClass<RandomNamesProvider>("RandomNamesSystem").As<IRandomNamesProvider>();
}

void RegisterProfilePictureClasses() {
    RegisterComponent<PersonRow>("PersonRow");
    RegisterComponent<UserImageWidget>("UserImageWidget");
    RegisterData<AvatarSpriteContainer>(AvatarSpriteContainer::path);
    RegisterData<AvatarFrameContainer>(AvatarFrameContainer::path);
}
