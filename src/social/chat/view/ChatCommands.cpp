/*
 * Adds two console commands, one that prints the team's chat and one that sends a life to a member
 * who has asked. Both routines fetch the chat before they read the unreported messages, so they
 * work with what that fetch brought in. Problems are reported through Commands::Fail. The commands
 * keep references to the services, which have to outlive them.
 */
#include "ChatCommands.h"

#include "HelpRequester.h"
#include "foundation/text/format.h"
#include "social/chat/Chat.h"
#include "social/chat/HelpSender.h"
#include "social/teams/ITeamUserAccount.h"
#include "social/teams/operations/TeamCommands.h"

#include <algorithm>
#include <cmath>

namespace teams {
namespace {
// Each type other than system and plain is printed as a request. With 2 of 5 lives received, the
// id "7" and the sender "Ann", the line is "asks 2/5 7 Ann", and that id is what Teams.Help takes.
void PrintMessage(const Message& message) {
    const std::string name = message.Sender ? message.Sender->Name() : "";
    if (message.Type == ChatMessageType::SystemMessage)
        PrintLine("note " + message.MessageText());
    else if (message.Type == ChatMessageType::Plain)
        PrintLine(Format("said {0}: {1}", name, message.MessageText()));
    else
        PrintLine(Format("asks {0}/{1} {2} {3}", message.AmountReceived(),
                         message.AmountRequested(), message.Id, name));
}

// This is a plain function and not a coroutine, so the synchronization starts with the call,
// before the caller waits for the returned routine.
Routine Fetch(IChat* chat) {
    chat->StartSynchronizing();
    return chat->WaitForSynchronization();
}

Routine Print(const ChatServices* s, Commands* commands) {
    if (!s->account.IsTeamMember()) co_return commands->Fail("The player has no team");
    co_yield Fetch(&s->chat);
    PrintLine(Format("online {0}", s->chat.GetOnlineMembersCount()));
    // Rounds up, so that 0 means the wait is over: 0.2 seconds left are printed as 1, and -3 as 0.
    PrintLine(
        Format("request {0}", int(std::ceil(std::max(0.0, s->requester.GetSecondsToWait())))));
    for (const Message& message : s->chat.GetUnreportedMessages()) PrintMessage(message);
}

// Takes the id by value, because the coroutine goes on after the command's lambda has returned.
Routine Help(std::optional<std::string> id, const ChatServices* s, Commands* commands) {
    co_yield Fetch(&s->chat);
    std::vector<Message> all = s->chat.GetUnreportedMessages();
    // What stays are requests for lives by others. An id picks one of them without asking CanHelp;
    // without an id, those that CanHelp accepts stay.
    std::erase_if(all, [&](const Message& one) {
        const bool isMine = one.Sender && one.Sender->Id() == s->account.MyProfileId();
        return one.Type != ChatMessageType::LifeRequest || isMine ||
               (id ? one.Id != *id : !s->sender.CanHelp(one));
    });
    if (all.empty())
        co_return commands->Fail(id ? "No request for lives has the id \"" + *id + "\""
                                    : "No member is waiting for the player's help");
    const EnumeratorResult<bool> wasSent;
    // The messages run from the oldest to the newest, so the last one is the newest request.
    co_yield s->sender.SendHelp(all.back(), wasSent);
    if (!wasSent) commands->Fail("The life wasn't sent");
}
}  // namespace

ChatCommands::ChatCommands(Commands& commands, TeamCommands& teamCommands,
                           const ChatServices& services) {
    commands.Add("Teams.Chat", "Prints the team's messages and requests, the oldest first",
                 [&] { return Print(&services, &commands); });
    commands.Add("Teams.Help",
                 "Sends a life to a member who has asked, by default for the newest request",
                 {{"id"}}, [&](std::optional<std::string> id) {
                     return teamCommands.RunInBackground(Help(std::move(id), &services, &commands));
                 });
}
}  // namespace teams
