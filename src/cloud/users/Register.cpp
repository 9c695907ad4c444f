/*
 * Connects the users module to the container: external accounts, the player's account on the
 * service, and friends. The account and friends systems are single objects that own several parts,
 * and each part is offered under its own interfaces, so other modules don't depend on the systems
 * themselves.
 */
#include "ExternalAccounts.h"
#include "Friends.h"
#include "IFacebookCache.h"
#include "UserEvents.h"
#include "UserSynchronizationSystem.h"
#include "analytics/events/EventClasses.h"
#include "boot/configuration/ConfigurationSections.h"

void RegisterUsers(Container& c) {
    AddSection<ExternalAccountsSynchronizationConfiguration>(c, "AccountTypes");
    // One class serves both interfaces: accounts added through the registry are the ones that the
    // repository searches.
    c.AddClass<ExternalAccountRepository, IAnalytics, IExternalAnalytics,
               IConfigGetter<ExternalAccountsSynchronizationConfiguration>>(
         "ExternalAccountsSynchronizationSystemBuilder")
        .As<IExternalAccountRegistry, IExternalAccountRepository>();

    constexpr auto users = "UserSynchronizationSystemBuilder";
    using Users = UserSynchronizationSystem;
    // The types after the class are in the order of its constructor's parameters. Change both
    // together.
    c.Add<Users, IRequestFactory, ICloudSynchronizer, IAuthenticationProviderRepository,
          IContextDecorator, IExternalAccountRepository, IUserNotification, IAnalytics,
          IConstantsProvider>(users);
    c.Provides(users, &Users::userCache).As<IUserCache>();
    // The registrator is also the source of the user events. UserState raises UserChanged on this
    // same object when the player signs out.
    c.Provides(users, &Users::userRegistrator).As<IUserRegistrator, IUserEvents>();
    c.Provides(users, &Users::userState).As<IUserState>();
    c.Provides(users, &Users::userDeletion).As<IUserDeletion>();

    c.AddClass<FacebookCache>("FacebookWrapperSystemBuilder").As<IFacebookCache>();

    constexpr auto friends = "FriendsSynchronizationSystemBuilder";
    using Friends = FriendsSynchronizationSystem;
    c.Add<Friends, IRequestFactory, ICloudSynchronizer>(friends);
    c.Provides(friends, &Friends::friendsCache).As<IFriendsCache>();
    c.Provides(friends, &Friends::friendsDataDownloader)
        .As<IFriendsEvents, IFriendsDataDownloader>();
}

void RegisterUserEvents() { AddUserEvents(EventClasses::All()); }
