/*
 * Lets the player help once per request and pays the reward for it. SendHelp notes the id in
 * sentHelpIds_, sends the help and pays at once if it succeeds. If no good answer comes, the note
 * remains, and PayConfirmedHelp looks for it after each synchronisation of the chat. Both ways end
 * in Pay, which removes the note, so the second one finds nothing to pay.
 */
#include "HelpSender.h"

#include "Chat.h"
#include "HelpKinds.h"
#include "economy/items/CommonPresents.h"
#include "economy/items/IInventoryManager.h"
#include "foundation/collections/contains.h"
#include "social/teams/ITeamUserAccount.h"
#include "social/teams/operations/IDialogDisplayer.h"
#include "ui/languages/L.h"

namespace teams {
HelpSender::HelpSender(IChat& chat, const HelpKinds& kinds, const ITeamUserAccount& account,
                       IDialogDisplayer& dialogs, const TeamDetails& details,
                       IInventoryManager& inventory, IUserSettings& userSettings)
    : chat_(chat),
      kinds_(kinds),
      account_(account),
      dialogs_(dialogs),
      details_(details),
      inventory_(inventory),
      userSettings_(userSettings),
      fetched_(chat.SynchronizationEnded.Connect([this] { PayConfirmedHelp(); })) {}

bool HelpSender::CanHelp(const RequestChatMessage& request) const {
    // The chat lists the player as a helper only after the next fetch. Until then, helpedIds_
    // prevents a second help.
    return !helpedIds_.contains(request.Id) &&
           !request.HasProfileContributed(account_.MyProfileId());
}

Routine HelpSender::SendHelp(RequestChatMessage request, EnumeratorResult<bool> result) {
    // Set first, so that the caller reads a failure if the routine ends early.
    result.value = false;
    if (!CanHelp(request)) {
        co_yield dialogs_.ShowInfoMessage(
            L::Get("Already helped"),
            L::Get("You already helped this member with their request. You can only help once for "
                   "each request."));
        co_return;
    }
    // Has to be finished before the help is sent. Otherwise, a game closed in between would have
    // no note to pay from.
    co_yield SaveRequestId(request.Id);
    co_yield kinds_.Find(request.Type)->sendHelp(request.Id, result);
    if (!result) co_return;
    helpedIds_.insert(request.Id);
    Pay(request.Id);
}

// If the service refuses the help, the request stays in the list until newer ones replace it.
Routine HelpSender::SaveRequestId(const std::string& requestId) {
    constexpr std::size_t mostNoted = 20;
    std::vector<std::string> ids = StringToItems(sentHelpIds_.Load());
    // An id that is sent again moves to the end instead of appearing twice. With 21 ids, the
    // oldest is dropped, and Pay then ignores it.
    std::erase(ids, requestId);
    ids.push_back(requestId);
    if (ids.size() > mostNoted) ids.erase(ids.begin());
    sentHelpIds_.Save(ItemsToString(ids));
    // Not a coroutine itself: the list is changed during the call, and SendHelp then waits for the
    // returned write.
    return KorvanePlayerPrefs::WriteNow({});
}

// Another device may have sent the same help. Both devices use the same name for the reward, so the
// player is only paid once.
void HelpSender::Pay(const std::string& requestId) {
    std::vector<std::string> ids = StringToItems(sentHelpIds_.Load());
    // Nothing is erased if the help was already paid or wasn't noted on this device.
    if (!std::erase(ids, requestId)) return;
    sentHelpIds_.Save(ItemsToString(ids));
    const std::string commonName = "help " + requestId;
    if (Inventory::IsPresentKnown(userSettings_, commonName)) return;
    Inventory::Amounts thanks;
    for (const ItemAmount& item : details_.HelpReward()) {
        inventory_.Add(item.itemId, item.amount, "TeamSendItem");
        // Adds up, so an item listed twice with 50 each is noted as 100.
        thanks[item.itemId] += item.amount;
    }
    Inventory::NoteCommonPresent(userSettings_, commonName, std::move(thanks));
    KorvanePlayerPrefs::WriteAtFrameEnd();
}

void HelpSender::PayConfirmedHelp() {
    // Usually nothing is waiting, and this saves copying and sorting the whole chat.
    if (sentHelpIds_.Load().empty()) return;
    for (const Message& message : chat_.GetAllMessages())
        if (message.HasProfileContributed(account_.MyProfileId())) Pay(message.Id);
}
}  // namespace teams
