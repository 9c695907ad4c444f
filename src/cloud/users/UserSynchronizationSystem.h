// Creates and connects everything for the player's account on the service.
#pragma once
#include "UserRegistrator.h"
#include "UserState.h"
#include "boot/constants/IConstantsProvider.h"

// The public members are what Register.cpp offers to other modules. The private ones work through
// the services that they are registered with.
class UserSynchronizationSystem {
public:
    UserSynchronizationSystem(IRequestFactory& requestFactory,
                              ICloudSynchronizer& cloudSynchronizer,
                              IAuthenticationProviderRepository& authenticationProviders,
                              IContextDecorator& contextDecorator,
                              IExternalAccountRepository& externalAccounts,
                              IUserNotification& userNotification, IAnalytics& analytics,
                              IConstantsProvider& constants)
        : userCache(constants.FindConstantValue("STORED_ACCOUNTS_SECRET").value_or("")),
          userRegistrator(cloudSynchronizer, requestFactory, externalAccounts, userCache),
          userState(userCache, userRegistrator, requestFactory),
          userDeletion(requestFactory,
                       constants.FindConstantValue("STORED_ACCOUNTS_SECRET").value_or("")),
          checker_(cloudSynchronizer,
                   {externalAccounts, userCache, userState, userNotification, analytics}) {
        // Both objects read userCache on each call, so they follow sign-ins and sign-outs without
        // being registered again.
        contextDecorator.Register(userId_);
        authenticationProviders.Register(authentication_);
    }

    // The order of the members matters, because they are created in it and destroyed in reverse.
    // userCache comes first, as the registrator, userState and the private members refer to it.
    // userState also needs the registrator for its events, and checker_ needs userState, so it
    // comes last.
    UserSynchronization::PersistedStateHandler userCache;
    UserSynchronization::UserRegistrator userRegistrator;
    UserSynchronization::UserState userState;
    UserSynchronization::GwsUserDeletion userDeletion;

private:
    const UserSynchronization::ContextUserIdDecorator userId_{userCache};
    const UserSynchronization::UserAuthenticationProvider authentication_{userCache};
    UserSynchronization::CloudUserCheckerSynchronizer checker_;
};
