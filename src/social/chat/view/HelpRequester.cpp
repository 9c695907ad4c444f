/*
 * Lets the player choose a kind of help, sends the request, and starts the waiting time if that
 * worked. RequestHelp checks neither the waiting time nor unclaimed boosters, so callers have to
 * ask IsValid first and can let ShowInvalidReason explain a refusal.
 */
#include "HelpRequester.h"

#include "RequestSelectorView.h"
#include "social/chat/Chat.h"
#include "social/chat/HelpKinds.h"
#include "social/teams/ITeamUserAccount.h"
#include "social/teams/operations/IDialogDisplayer.h"
#include "ui/languages/L.h"
#include "ui/views/stack/ShowUntil.h"

namespace teams {
// The duration is passed as a function that reads the details at each call, so these have to
// outlive this object. The slot is declared before the cooldown in the class, and is therefore
// ready when the cooldown gets it.
HelpRequester::HelpRequester(const IChat& chat, const HelpKinds& kinds,
                             const ITeamUserAccount& account, IDialogDisplayer& dialogs,
                             IViewPresentation& views, const TeamDetails& details, ITime& time,
                             ITeamEvents& events)
    : chat_(chat),
      kinds_(kinds),
      account_(account),
      dialogs_(dialogs),
      views_(views),
      cooldown_([&details] { return double(details.CooldownDuration()); }, slot_, time, events) {}

std::optional<Message> HelpRequester::FindClaimableBoosters() const {
    for (const Message& message : chat_.GetAllMessages())
        if (message.Type == ChatMessageType::BoosterRequest && message.Sender &&
            message.Sender->Id() == account_.MyProfileId() && message.HasReceivedMinimumHelps())
            return message;
    return {};
}

// Shows nothing while the player has to wait, because the button already shows for how long.
Routine HelpRequester::ShowInvalidReason() const {
    // This isn't a coroutine: an empty Routine stands for having nothing to show.
    if (GetSecondsToWait() > 0 || !FindClaimableBoosters()) return {};
    return dialogs_.ShowInfoMessage(
        L::Get("Claim Boosters"),
        L::Get("You need to claim boosters from your current request before making a new one."));
}

Routine HelpRequester::RequestHelp(EnumeratorResult<bool> result) {
    // Set at the start, so that leaving without a choice counts as not having asked.
    result.value = false;
    const Ref<RequestSelectorView> view =
        CreateView<RequestSelectorView>("TeamChat/RequestSelectorView");
    view->SetupButtons(kinds_.GetAll());
    ViewAnswer<ChatMessageType> chosen;
    // Connected before the view is shown, so that no choice is missed.
    chosen.AnswerWith(view->Chosen);
    co_yield ShowUntil(views_, view, chosen);
    // Without a choice this looks for Undefined, and the routine ends if there is no such kind.
    const HelpKind* const kind = kinds_.Find(chosen.ValueOr(ChatMessageType::Undefined));
    if (!kind) co_return;
    co_yield kind->request(result);
    // A failed request doesn't start the waiting time, so the player can try again at once.
    if (result) cooldown_.Begin();
}
}  // namespace teams
