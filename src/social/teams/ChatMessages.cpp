#include "ChatMessages.h"

#include "cloud/profiles/NameToShow.h"
#include "cloud/requests/TeamRecords.h"
#include "foundation/collections/contains.h"
#include "foundation/text/format.h"
#include "foundation/text/strings.h"
#include "ui/languages/L.h"

#include <algorithm>

namespace teams {
static Profile ProfileOf(const std::optional<ProfileDTO>& sent) {
    return sent ? Profile::From(*sent) : Profile();
}

// ---------------------------------------------------------------- messages
ChatMessage ChatMessage::From(const ChatMessageDTO& sent) {
    const TeamUser sender = TeamUser::CreateFromProfileData(ProfileOf(sent.Sender));
    ChatMessage message;
    message.Id = sent.Id;
    message.CreatedAt = sent.CreatedAt;
    message.text_ = sent.Text;
    if (sent.Type == "system") {
        message.Type = ChatMessageType::SystemMessage;
        if (const Json* const trigger = sent.Meta.Find("trigger"))
            message.trigger_ = trigger->AsText();
        message.subject_ = sender;
    } else {
        message.Type = ChatMessageType::Plain;
        message.Sender = sender;
    }
    return message;
}

std::string ChatMessage::MessageText(std::string_view ownProfileId) const {
    if (Type != ChatMessageType::SystemMessage) return text_;
    if (trigger_ == "profile-added" && !ownProfileId.empty() && subject_->Id() == ownProfileId)
        return L::Get("You joined the team.");
    const std::string name = NameToShow(subject_->Name());
    if (trigger_ == "profile-added") return Format(L::Get("{0} joined the team."), name);
    if (trigger_ == "profile-removed") return Format(L::Get("{0} left the team."), name);
    return "";
}

void ChatMessage::UpdatePerson(const TeamUser& person) {
    for (std::optional<TeamUser>* const one : {&Sender, &subject_})
        if (*one && *one == person) *one = person;
}

// ---------------------------------------------------------------- requests
int RequestChatMessage::AmountRequested() const {
    if (Type != ChatMessageType::BoosterRequest) return RequestedCount;
    return Tiers.empty() ? 0 : Tiers.back().Helps;
}

bool RequestChatMessage::HasProfileContributed(const std::string& profileId) const {
    return Contains(ContributorIds, profileId);
}

bool RequestChatMessage::HasReceivedMinimumHelps() const {
    return Tiers.empty() || AmountReceived() >= Tiers.front().Helps;
}

const LevelHelpAttemptData* RequestChatMessage::GetFirstSuccessfulAttempt() const {
    const auto found = std::ranges::find(Attempts, true, &LevelHelpAttemptData::Succeeded);
    return found == Attempts.end() ? nullptr : &*found;
}

template <class Sent>
static RequestChatMessage RequestFrom(const Sent& sent, ChatMessageType type) {
    RequestChatMessage message;
    message.Id = sent.Id;
    message.CreatedAt = sent.CreatedAt;
    message.Type = type;
    message.Sender = TeamUser::CreateFromProfileData(ProfileOf(sent.Profile));
    return message;
}

static void AddContributors(const std::vector<ReceivedItemsDTO>& received,
                            RequestChatMessage& message) {
    for (const ReceivedItemsDTO& one : received) message.ContributorIds.push_back(one.Sender);
}

RequestChatMessage RequestChatMessage::From(const LevelHelpRequestDTO& sent) {
    RequestChatMessage message = RequestFrom(sent, ChatMessageType::LevelHelpRequest);
    message.RequestedCount = sent.Attempts;
    message.LevelIndex = sent.LevelId;
    message.Claimed = sent.Claimed;
    for (const LevelHelpAttemptDTO& helper : sent.Helpers) {
        message.Attempts.push_back(
            {ProfileOf(helper.Profile), helper.PassedLevel, helper.AttemptedAt});
        message.ContributorIds.push_back(message.Attempts.back().profile.Id);
    }
    return message;
}

ChatMessages ChatMessages::From(const GetTeamChatResult& sent) {
    ChatMessages chat;
    chat.FullRefresh = sent.FullRefresh;
    chat.OnlineMembersCount = sent.OnlineMembersCount;
    for (const ChatMessageDTO& message : sent.Messages)
        if (!message.Id.empty()) chat.TextMessages.push_back(ChatMessage::From(message));
    std::vector<RequestChatMessage>& requests = chat.RequestMessages;
    for (const LivesRequestDTO& one : sent.LifeRequests) {
        requests.push_back(RequestFrom(one, ChatMessageType::LifeRequest));
        requests.back().RequestedCount = one.Amount;
        AddContributors(one.ReceivedLives, requests.back());
    }
    for (const TierBoostersRequestDTO& one : sent.TierHelpRequests) {
        requests.push_back(RequestFrom(one, ChatMessageType::BoosterRequest));
        requests.back().Boosters = StringToItems(one.Type);
        for (const auto& [helps, reward] : one.Tiers)
            requests.back().Tiers.push_back({helps, reward});
        AddContributors(one.ReceivedItems, requests.back());
    }
    for (const LevelHelpRequestDTO& one : sent.LevelHelpRequests)
        requests.push_back(RequestChatMessage::From(one));
    std::erase_if(requests, [](const RequestChatMessage& one) { return one.Id.empty(); });
    return chat;
}

std::vector<std::string> StringToItems(std::string_view items) {
    const auto all = SplitWords(items, ',');
    return {all.begin(), all.end()};
}

std::string ItemsToString(const std::vector<std::string>& items) { return Joined(items, ","); }
}  // namespace teams
