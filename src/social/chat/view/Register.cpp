/*
 * Tells the container how to build the chat's objects, and registers its components by name.
 * TeamChatSystem is at the centre: its members are provided under types of their own, and the
 * classes added after it take these as dependencies.
 */
#include "ChatCommands.h"
#include "ChatRow.h"
#include "ChatTab.h"
#include "ChatTabButton.h"
#include "ChatWriting.h"
#include "RequestButton.h"
#include "RequestSelectorView.h"
#include "TeamChatSystem.h"
#include "boot/di/Container.h"
#include "boot/lifecycle/ComponentInjector.h"
#include "engine/node/component_classes.h"
#include "social/chat/PeriodicChatSynchronizer.h"
#include "social/chat/TeamLives.h"

void RegisterTeamChat(Container& c) {
    using namespace teams;
    constexpr auto name = "TeamChatSystemBuilder";
    c.Add<TeamChatSystem, ITeamOperations, ITeamUserAccount, ITeamSynchronizer, ITeamEvents,
          IDialogDisplayer, IViewPresentation, TeamDetails, ITime, IInventoryManager, IAnalytics,
          ITabFactoryRegistry, IUserSettings>(name);
    // The name has to be the one used in Add above, because it ties these members to that
    // TeamChatSystem.
    c.Provides(name, &TeamChatSystem::chat).As<IChat>();
    c.Provides(name, &TeamChatSystem::viewChatState).As<ViewChatState>();
    c.Provides(name, &TeamChatSystem::helpKinds).As<HelpKinds>();
    c.Provides(name, &TeamChatSystem::tutorials).As<IChatTutorialQueue>();
    c.Provides(name, &TeamChatSystem::services).As<ChatServices>();
    // The types after the class follow the order of its constructor's parameters, here and for the
    // synchronizer and the commands, so a change there has to be repeated here. TeamLivesSystem
    // does all its work in the constructor, where it registers requests for lives with HelpKinds.
    c.AddClass<TeamLivesSystem, HelpKinds, ITeamOperations>("TeamLivesSystemBuilder");
    c.AddClass<PeriodicChatSynchronizer, IChat, ViewChatState, ITeamUserAccount, ITeamViewState>(
        "PeriodicChatSynchronizer");
    // Hands the ChatServices to components that implement IInjectChat, such as ChatTab and
    // ChatWriting.
    c.AddClass<ComponentInjector<IInjectChat, ChatServices>, ChatServices>(
        "TeamChatLifecycleHandler");
    c.AddClass<ChatCommands, Commands, TeamCommands, ChatServices>("ChatCommands");
}

// Needs no container, because components get their services later, through Inject.
void RegisterTeamChatClasses() {
    using namespace teams;
    RegisterComponent<ChatRow>("ChatRow");
    RegisterComponent<ChatTab>("ChatTab");
    RegisterComponent<ChatTabButton>("ChatTabButton");
    RegisterComponent<ChatWriting>("ChatWriting");
    RegisterComponent<RequestButton>("RequestButton");
    RegisterComponent<RequestSelectButton>("RequestSelectButton");
    RegisterComponent<RequestSelectorView>("RequestSelectorView");
}
