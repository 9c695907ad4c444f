#include "UserSupportSystem.h"
#include "boot/di/Container.h"

void RegisterSupportTalk(Container& c) {
    using support::UserSupportSystem;
    constexpr auto system = "UserSupportSystemBuilder";
    c.Add<UserSupportSystem, support::IAttachmentsListener, support::IClientMessageMetaDataProvider,
          ISupportedAttachments, IRequestFactory, IAccount, ICloudSynchronizer, IInstallId,
          ISystemInfo, ILocalDataCache, support::IPushNotificationHandler>(system);
    c.Provides(system, &UserSupportSystem::user).As<support::IUser>();
    c.Provides(system, &UserSupportSystem::conversations).As<support::IConversations>();
    c.Provides(system, &UserSupportSystem::unreadMessages).As<support::IUnreadMessages>();
    c.Provides(system, &UserSupportSystem::cloud);
    c.Provides(system, &UserSupportSystem::claims);
    c.Provides(system, &UserSupportSystem::requests)
        .As<support::IConversationRequests, support::ITextSubmitter>();
}
