// The services for the parts of the chat tab. Components get them through IInjectChat.
#pragma once

namespace teams {
class HelpKinds;
class HelpRequester;
class HelpSender;
class ViewChatState;
struct IChat;
struct IDialogDisplayer;
struct IChatTutorialQueue;
struct ITeamUserAccount;

struct ChatServices {
    IChat& chat;
    ViewChatState& viewChatState;
    const HelpKinds& kinds;
    HelpRequester& requester;
    HelpSender& sender;
    const ITeamUserAccount& account;
    IDialogDisplayer& dialogs;
    IChatTutorialQueue& tutorials;
};

struct IInjectChat {
    virtual ~IInjectChat() = default;
    virtual void Inject(const ChatServices& services) = 0;
};
}  // namespace teams
